// Settings as texts, and the bounds of their values.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "manager/data/serverList.h"
#include "manager/data/settingTable.h"

inline constexpr char MASKED_VALUE[] = "*****";  // in place of a secret

// Of an IPv6 address the 16 bytes; empty for arrays.
std::string settingText(const SettingSpec& setting, const SettingValue& value);

// The default that the setting's row states.
SettingValue defaultValue(const SettingSpec& setting);

bool isInRange(const SettingSpec& setting, const SettingValue& value);

bool isDecimal(std::string_view text);  // digits alone, or nothing

// The servers or subnets of a text with commas. A comma at the start of an entry belongs to it.
std::vector<std::string> splitAtCommas(std::string_view text);
CServerList serversIn(std::string_view text);

// The IPv4 address in a mapped IPv6 one, first octet in the top byte; none in any other.
std::optional<uint32_t> embeddedIPv4(const IPv6Bytes& address);
