// Gives any octets to every decoder of the H.323 messages, and aborts when one of them behaves wrongly.
#pragma once

#include <cstddef>
#include <cstdint>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);
