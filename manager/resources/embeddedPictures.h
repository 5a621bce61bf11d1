// The pictures that the build draws from manager/resources/pictures.table and puts into the program.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

// The encoded bytes of a picture, by its name without "res://". Empty: there is no such picture. They stay valid as
// long as the process runs.
std::span<const uint8_t> embeddedPicture(std::string_view name);
