// Passes the input to every decoder of H.323 messages, and aborts if one of them misbehaves.
#pragma once

#include <cstddef>
#include <cstdint>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);
