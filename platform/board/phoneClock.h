// The phone's time of day. The board's clock stops without power, so the call server sets it after each start, and
// corrects it later. The phone treats the server's local time as UTC.
#pragma once

#include <ctime>

// On a PC, this changes only phoneTime(), not the machine's clock.
int time_SetSystemTime(const tm& localTime);  // returns 0, or -1 on failure
std::time_t phoneTime();                      // may be wrong until the time has been set

bool IsSystemTimeSet();  // if not, the validity dates of certificates cannot be checked
// Marks the time as not set. Call when a wrong time may make the phone reject valid certificates.
void invalidateSystemTime();
