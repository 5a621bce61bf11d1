// The value of a setting of any type except server lists (serverList.h).
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <variant>

#include "core/net/ipv6Address.h"

using SettingArray = std::array<int32_t, 9>;  // a shorter list is padded with zeros

// The alternative depends on the setting's type. A uint32_t is a number, or an IPv4 address in host byte order.
using SettingValue = std::variant<uint32_t, std::string, std::u16string, SettingArray, IPv6Bytes>;
