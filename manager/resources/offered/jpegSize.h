// Reads the size of a JPEG picture without decoding it.
#pragma once

#include <cstdint>
#include <span>

// Returns true for a baseline JFIF file. For all other data returns false, and leaves width and height unchanged.
bool GetJpegImageSize(std::span<const uint8_t> data, uint16_t& width, uint16_t& height);
