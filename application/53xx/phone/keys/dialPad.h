// The keys of the dial pad in the order of their codes.
#pragma once

#include <string_view>

inline constexpr std::string_view DIAL_PAD = "0123456789*#";
