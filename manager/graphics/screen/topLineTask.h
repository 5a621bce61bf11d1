// The task "tTopLine": turns the messages of other tasks into what the top line shows.
#pragma once

#include <optional>

#include "manager/graphics/line/statusLineRecord.h"
#include "platform/questions/question.h"

int topLineTask();  // its body

// Asked of the phone application when a display line comes: whether the wake-up feature has lit its lamp since.
inline Question<bool()> takeWakeFlag{"takeWakeFlag"};
// Asked of the remote application: its line 0, laid out like its title; none when that line has no fields.
inline Question<std::optional<StatusLineRecord>()> remoteAppTopLine{"remoteAppTopLine"};
// Told to the user interface when a pushed text asks for so many tones.
inline Question<void(int)> soundPushTones{"soundPushTones"};
