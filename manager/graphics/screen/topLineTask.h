// The task "tTopLine". It shows on the top line (topLine.h) what other tasks tell it by the messages of
// core/messages/to/topLine.h.
#pragma once

#include <optional>

#include "manager/graphics/line/statusLineRecord.h"
#include "platform/delegates/delegate.h"

int topLineTask();  // the body of the task

// The phone application answers true once after the directory button has lit: the user now reads names on the top line,
// so the phone counts as in use.
inline Delegate<bool()> takeWakeFlag{"takeWakeFlag"};
// The remote application answers what it wants to show on the top line; nothing when it has no such line.
inline Delegate<std::optional<StatusLineRecord>()> remoteAppTopLine{"remoteAppTopLine"};
// The user interface sounds so many tones, as a pushed text has asked.
inline Delegate<void(int)> soundPushTones{"soundPushTones"};
