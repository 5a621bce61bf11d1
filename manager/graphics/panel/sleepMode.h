// The soft key "Sleep" of a text entry calls this to put the display to sleep.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> startSleepMode{"startSleepMode"};
