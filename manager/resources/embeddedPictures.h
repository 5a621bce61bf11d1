// The pictures that the build draws from manager/resources/pictures.table and puts into the program.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

// By name without "res://"; empty when there is none. The 480 x 272 displays get larger forms of the pictures that they
// share with the small one.
std::span<const uint8_t> embeddedPicture(std::string_view name);
