// The pictures that the build generates from manager/resources/pictures.table and embeds into the program.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

// Returns the bytes of a picture, by its name without "res://". They are a PNG file, even if the name ends with ".jpg",
// and remain valid until the process ends. Empty if there is no such picture.
std::span<const uint8_t> embeddedPicture(std::string_view name);
