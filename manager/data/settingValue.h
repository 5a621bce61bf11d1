// The value of one setting outside of the store.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <variant>

#include "core/net/ipv6Address.h"

using SettingArray = std::array<int32_t, 9>;

// All number types and IPv4 addresses are the 32-bit number; the others as their value type says.
using SettingValue = std::variant<uint32_t, std::string, std::u16string, SettingArray, IPv6Bytes>;
