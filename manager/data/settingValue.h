// The value of a setting of any type.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <variant>

#include "core/net/ipv6Address.h"

// A list of up to nine numbers. 0: the place is not used.
using SettingArray = std::array<int32_t, 9>;

// Numbers of all types and IPv4 addresses are a uint32_t.
using SettingValue = std::variant<uint32_t, std::string, std::u16string, SettingArray, IPv6Bytes>;
