// The task "tTopLine": turns the messages of other tasks into what the top line shows.
#pragma once

#include <string>

#include "platform/question.h"

int topLineTask();  // its body

// Asked of the phone application when a display line comes: whether the wake-up feature has lit its lamp since.
inline Question<bool()> takeWakeFlag{"takeWakeFlag"};
// The top line that the remote application wants; empty for none.
inline Question<std::u16string()> remoteAppTopLine{"remoteAppTopLine"};
