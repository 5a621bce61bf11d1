// Which versions of IP the phone uses.
#pragma once

#include <atomic>
#include <cstdint>

enum IpMode : uint16_t { IP_MODE_IPV4 = 1, IP_MODE_IPV6 = 2, IP_MODE_DUAL = 3 };

// An IpMode. Boot sets it before the settings are first used. It changes only when the network is set up again.
inline std::atomic<uint16_t> stackConfiguredTo{IP_MODE_IPV4};
