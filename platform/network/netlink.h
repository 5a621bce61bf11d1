// Sends netlink messages that change the kernel's addresses and routes.
#pragma once

#include <cstdint>
#include <span>

// Blocks until the kernel has replied, so the message needs NLM_F_ACK. Returns 0, or -1 with errno. Only platform/host
// calls this. Other code calls Host::changeRoutes, which protects the routes of a developer's PC.
int sendNetlink(std::span<const uint8_t> message);
