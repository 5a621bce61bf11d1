// LZS (ANSI X3.241), as packets use it: each stands for itself and ends with the end marker.
#pragma once

#include <optional>

#include "platform/octets/octetReader.h"

// The length of what was written; none when it does not fit, or was no LZS.
std::optional<size_t> stac_compress(OctetView source, std::span<uint8_t> target);
std::optional<size_t> stac_decompress(OctetView source, std::span<uint8_t> target);
