// The value of one setting outside of the store.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <variant>

using SettingArray = std::array<int32_t, 9>;
using IPv6Bytes = std::array<uint8_t, 16>;

// All number types and IPv4 addresses are the 32-bit number; the others as their value type says.
using SettingValue = std::variant<uint32_t, std::string, std::u16string, SettingArray, IPv6Bytes>;
