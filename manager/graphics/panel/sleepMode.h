// The soft key "Sleep" of a text entry asks for the sleep mode of the display.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> startSleepMode{"startSleepMode"};
