// The pictures that the build draws from manager/resources/pictures.table and puts into the program.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

// By name without "res://"; empty when there is none.
std::span<const uint8_t> embeddedPicture(std::string_view name);
