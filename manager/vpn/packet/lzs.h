// LZS compression (ANSI X3.241). Each packet is compressed separately, and ends with the end marker.
#pragma once

#include <optional>

#include "platform/octets/octetReader.h"

// Return the number of bytes written, or std::nullopt if these do not fit into `target` or `source` is not valid LZS.
std::optional<size_t> stac_compress(OctetView source, std::span<uint8_t> target);
std::optional<size_t> stac_decompress(OctetView source, std::span<uint8_t> target);
