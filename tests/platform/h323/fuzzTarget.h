// Shows any octets to every decoder of the stack, and aborts when one of them misbehaves.
#pragma once

#include <cstddef>
#include <cstdint>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);
