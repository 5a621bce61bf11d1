// Stores the call server's time across a restart. The phone uses it to check whether the VPN gateway's certificate has
// expired, since the call server can send the time only when the tunnel is up.
#pragma once

#include <ctime>
#include <optional>

// `time` is the server's local time, treated as UTC. Call at most once a minute, since it writes to flash.
void SetLastKnownDateTime(std::time_t time);
// Returns the stored time minus an hour, since daylight saving time may have ended, or std::nullopt if there is none.
std::optional<std::time_t> GetLastKnownDateTime();
