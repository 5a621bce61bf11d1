// How large a picture is, from its first octets.
#pragma once

#include <cstdint>
#include <span>

// The size of a JFIF picture from its baseline frame header; false when it has none.
bool GetJpegImageSize(std::span<const uint8_t> data, uint16_t& width, uint16_t& height);
