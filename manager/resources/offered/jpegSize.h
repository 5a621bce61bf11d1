// Reads the size of a JPEG picture without decoding it.
#pragma once

#include <cstdint>
#include <span>

// True for a baseline JFIF file. For all other data false, and width and height stay as they are.
bool GetJpegImageSize(std::span<const uint8_t> data, uint16_t& width, uint16_t& height);
