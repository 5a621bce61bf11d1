// Shows the user the progress of a backup or a restore, and notifies the options of the result.
#pragma once

#include "core/messages/messageKind.h"

// Show the text with this id on the top line. With 0 seconds, it stays until the next call of the same function.
void showRestoreProgress(int text, int seconds = 0);
void showBackupProgress(int text, int seconds = 0);  // also for reports; removes the text about a restore
inline constexpr int SHORT_NOTICE_SECONDS = 5, LONG_NOTICE_SECONDS = 30;

void notifyOptions(MessageKind<> result);  // sends one of the messages of backupResults.h
void showAgentResult(int text);            // shows a text about an agent's greetings in a pop-up
