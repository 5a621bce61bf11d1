// The task "tTopLine", which handles the messages of core/messages/to/topLine.h and updates the top line (topLine.h).
#pragma once

#include <optional>

#include "manager/graphics/line/statusLineRecord.h"
#include "platform/delegates/delegate.h"

int topLineTask();  // the entry point of the task

// Implemented by the phone application. Returns true once after the directory button has lit: the user now reads names
// on the top line, so the phone is treated as in use.
inline Delegate<bool()> takeWakeFlag{"takeWakeFlag"};
// Implemented by the remote application. Returns what it shows on the top line, or std::nullopt if it has no such line.
inline Delegate<std::optional<StatusLineRecord>()> remoteAppTopLine{"remoteAppTopLine"};
// Implemented by the user interface. Plays this number of tones to announce a pushed text.
inline Delegate<void(int)> soundPushTones{"soundPushTones"};
