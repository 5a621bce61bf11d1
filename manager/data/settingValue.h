// The value of a setting of any type but a server list (serverList.h).
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <variant>

#include "core/net/ipv6Address.h"

// Nine numbers. In a shorter list, the rest are 0.
using SettingArray = std::array<int32_t, 9>;

// The setting's type decides which. A uint32_t is a number, or an IPv4 address with its first octet in the top byte.
using SettingValue = std::variant<uint32_t, std::string, std::u16string, SettingArray, IPv6Bytes>;
