// Sends messages to the kernel that change addresses and routes.
#pragma once

#include <cstdint>
#include <span>

// Waits for the kernel's answer. Returns 0, or -1 with errno. Only platform/host calls this function. All other code
// calls Host::changeRoutes, which changes nothing if the phone may not change this machine.
int sendNetlink(std::span<const uint8_t> message);
