// Shows the user how a backup or a restore goes on, and tells the options menu the result.
#pragma once

#include "core/messages/messageKind.h"

// These show a text on the top line, by its id: for some seconds, or with 0 until the same function shows another.
void showRestoreProgress(int text, int seconds = 0);  // about a restore
void showBackupProgress(int text, int seconds = 0);   // about a backup or a report; removes the text about a restore
inline constexpr int A_MOMENT = 5, A_WHILE = 30;      // in seconds

void notifyOptions(MessageKind<> result);  // sends one of the messages of backupResults.h
void showAgentResult(int text);            // a text about an agent's greetings, in a pop-up for A_MOMENT
