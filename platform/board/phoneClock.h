// The phone's time of day. Without power the board's clock stops, so the call server sets it after each start, and
// corrects it later. The phone counts the server's local time as if it were UTC.
#pragma once

#include <ctime>

// On a PC this changes only phoneTime(), and not the machine's clock.
int time_SetSystemTime(const tm& localTime);  // 0, or -1 when it fails
std::time_t phoneTime();                      // may be wrong while the time is not set

bool IsSystemTimeSet();  // while it is not set, the dates of certificates cannot be checked
// From now on the time counts as not set. Call it when a wrong time may make the phone refuse valid certificates.
void invalidateSystemTime();
