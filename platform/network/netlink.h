// Sends messages to the kernel that change addresses and routes.
#pragma once

#include <cstdint>
#include <span>

// Waits for the kernel's answer: 0, or -1 with errno. Others call Host::changeRoutes, which first checks whether the
// phone may change this machine.
int sendNetlink(std::span<const uint8_t> message);
