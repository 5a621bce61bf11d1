// The last time of day that the phone has known, beyond a restart: until a server tells it again, certificates are
// judged by it.
#pragma once

#include <ctime>
#include <optional>

void SetLastKnownDateTime(std::time_t time);
std::optional<std::time_t> GetLastKnownDateTime();  // an hour less, since clocks are put back
