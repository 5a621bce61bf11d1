// Remembers the call server's time over a restart. The phone checks by it whether the VPN gateway's certificate
// has expired, because the call server can tell the time only when the tunnel is up.
#pragma once

#include <ctime>
#include <optional>

// `time` is the server's local time, counted as if it were UTC. Call it once a minute at most: it writes to flash.
void SetLastKnownDateTime(std::time_t time);
// The stored time less an hour, since the clocks may have been put back. None: no time has been stored yet.
std::optional<std::time_t> GetLastKnownDateTime();
