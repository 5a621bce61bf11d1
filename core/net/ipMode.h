// Which versions of IP the phone uses.
#pragma once

#include <atomic>
#include <cstdint>

enum IpMode : uint16_t { IP_MODE_IPV4 = 1, IP_MODE_IPV6 = 2, IP_MODE_DUAL = 3 };

// The IpMode in use. The settings decide it at the phone's start, and again when the network is set up anew.
inline std::atomic<uint16_t> stackConfiguredTo{IP_MODE_IPV4};
