// Compresses by LZS (ANSI X3.241). Each packet is compressed by itself and ends with the end marker.
#pragma once

#include <optional>

#include "platform/octets/octetReader.h"

// Both return the number of octets written. None: they do not fit into `target`, or `source` is no valid LZS.
std::optional<size_t> stac_compress(OctetView source, std::span<uint8_t> target);
std::optional<size_t> stac_decompress(OctetView source, std::span<uint8_t> target);
