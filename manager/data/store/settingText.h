// Converts settings to text, and checks their bounds.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "manager/data/serverList.h"
#include "manager/data/settingTable.h"

inline constexpr char MASKED_VALUE[] = "*****";  // shown in place of a secret

// Converts a value to text. Not for server lists. Does not mask secrets. Returns an empty text for arrays, the 16 bytes
// of an IPv6 address, and the character with this code for UCHAR_DATA. A UNICODE_CHAR text becomes Latin-1, not UTF-8.
std::string settingText(const SettingSpec& setting, const SettingValue& value);

// Returns SettingSpec::defaultText as a value. Some settings have another initial value (SettingExtras).
SettingValue defaultValue(const SettingSpec& setting);

// Returns whether a number, or the length of a text, is between SettingSpec::min and max. For IPv4 addresses, the
// length of their text is checked. Always false for server lists; always true for arrays, characters and IPv6
// addresses.
bool isInRange(const SettingSpec& setting, const SettingValue& value);

bool isDecimal(std::string_view text);  // also true for an empty text

// Splits at commas, and omits empty parts: ",a,,b," gives "a" and "b". If there are no other parts, returns one empty
// part.
std::vector<std::string> splitAtCommas(std::string_view text);
// Parses a comma-separated list of addresses and host names. An empty text gives one entry, 0.0.0.0 ("no server").
CServerList parseServerList(std::string_view text);

// Returns the IPv4 address, in host byte order, of an IPv4-mapped IPv6 address such as "::ffff:10.1.1.1", or
// std::nullopt for any other address.
std::optional<uint32_t> embeddedIPv4(const IPv6Bytes& address);
