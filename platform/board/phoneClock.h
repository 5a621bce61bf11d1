// The phone's time of day. Without power the board's clock stops, so the call server sets it after each start.
#pragma once

#include <ctime>

// On a PC the phone remembers the difference, and does not change the machine's clock.
int time_SetSystemTime(const tm& utc);  // 0, or -1 when it fails
std::time_t phoneTime();

bool IsSystemTimeSet();  // while it is not set, the dates of certificates cannot be checked
// From now on the time counts as not set. Call it when the time may be wrong: by a wrong time, the phone would refuse
// valid certificates.
void forgetSystemTime();
