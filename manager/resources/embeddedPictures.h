// The pictures that the build draws from manager/resources/pictures.table and puts into the program.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

// The bytes of a picture, by its name without "res://". They are a PNG file, even if the name ends with ".jpg", and
// stay valid as long as the process runs. Empty: there is no such picture.
std::span<const uint8_t> embeddedPicture(std::string_view name);
