// Remembers the time of day over a restart. Until a server tells the time again, the phone judges certificates by this
// one.
#pragma once

#include <ctime>
#include <optional>

void SetLastKnownDateTime(std::time_t time);
// The stored time less an hour, since the clocks may have been put back. None: no time has been stored yet.
std::optional<std::time_t> GetLastKnownDateTime();
