// Which versions of IP the phone speaks.
#pragma once

#include <atomic>
#include <cstdint>

enum IpMode : uint16_t { IP_MODE_IPV4 = 1, IP_MODE_IPV6 = 2, IP_MODE_DUAL = 3 };

// Set by boot before the network is set up and before the settings are first used; anew only when network set-up
// begins again.
inline std::atomic<uint16_t> stackConfiguredTo{IP_MODE_IPV4};
