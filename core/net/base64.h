// Encodes bytes as Base64, without line breaks.
#pragma once

#include <cstdint>
#include <span>
#include <string>

std::string base64_encode(std::span<const uint8_t> data);
