// Reads the size of a JPEG picture without decoding it.
#pragma once

#include <cstdint>
#include <span>

// Only baseline JFIF files tell their size here. False, and no change to width and height, for all other data.
bool GetJpegImageSize(std::span<const uint8_t> data, uint16_t& width, uint16_t& height);
