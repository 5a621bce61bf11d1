// Messages by which the kernel changes addresses and routes.
#pragma once

#include <cstdint>
#include <span>

// Waits for the kernel's answer: 0, or -1 with errno. Only for the host, which decides whether it may be.
int sendNetlink(std::span<const uint8_t> message);
