// Settings as text, their defaults and their bounds.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "manager/data/serverList.h"
#include "manager/data/settingTable.h"

inline constexpr char MASKED_VALUE[] = "*****";  // shown in place of a secret

// Not for server lists. Does not mask secrets. Empty for arrays; for an IPv6 address no text, but its 16 bytes; for
// UCHAR_DATA the character with this number. A UNICODE_CHAR text becomes Latin-1, not UTF-8.
std::string settingText(const SettingSpec& setting, const SettingValue& value);

// SettingSpec::defaultText as a value. Some settings begin with another value (SettingExtras).
SettingValue defaultValue(const SettingSpec& setting);

// True if a number, or the length of a text, is between SettingSpec::min and max. The length of an IPv4 address is that
// of its text. Server lists are never in range; arrays, single characters and IPv6 addresses always are.
bool isInRange(const SettingSpec& setting, const SettingValue& value);

bool isDecimal(std::string_view text);  // true also for an empty text

// The parts between the commas. Spare commas count for nothing: ",a,,b," gives "a" and "b". If there is no other part,
// the result is one empty part.
std::vector<std::string> splitAtCommas(std::string_view text);
// Splits at commas. What is no address counts as a host name. An empty text gives one entry, 0.0.0.0 ("no server").
CServerList serversIn(std::string_view text);

// The IPv4 address in an IPv6 address of the form "::ffff:10.1.1.1", its first octet in the most significant byte. None
// for any other IPv6 address.
std::optional<uint32_t> embeddedIPv4(const IPv6Bytes& address);
