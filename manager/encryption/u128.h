// A 128-bit number, most significant byte first: counter blocks and AES-128 keys.
#pragma once

#include <array>
#include <cstdint>

using u128 = std::array<uint8_t, 16>;
