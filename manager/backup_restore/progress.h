// How the user and the options learn what backup and restore are doing.
#pragma once

#include "core/messages/messageKind.h"

// Texts by their ids, on the top line; without a time until the next one.
void showProgress(int text, int seconds = 0);
void showRestoreProgress(int text, int seconds = 0);
inline constexpr int A_MOMENT = 5, A_WHILE = 30;

void tellOptions(MessageKind<> result);
void showAgentResult(int text);  // on a screen of its own
