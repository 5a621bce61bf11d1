// The versions of IP that the phone uses.
#pragma once

#include <atomic>
#include <cstdint>

enum IpMode : uint16_t { IP_MODE_IPV4 = 1, IP_MODE_IPV6 = 2, IP_MODE_DUAL = 3 };

// The current IpMode. Set from the settings at startup, and each time the network is set up again.
inline std::atomic<uint16_t> stackConfiguredTo{IP_MODE_IPV4};
