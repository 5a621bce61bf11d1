// The phone's time of day. The board has no clock that runs without power: its call server sets it.
#pragma once

#include <ctime>

// On a desk the machine's clock is left alone, and the phone keeps the difference.
int time_SetSystemTime(const tm& utc);  // 0 or -1
std::time_t phoneTime();

bool IsSystemTimeSet();  // until then the dates of certificates mean nothing
void forgetSystemTime();
