// Converts settings to text and back, and checks their bounds.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "manager/data/serverList.h"
#include "manager/data/settingTable.h"

inline constexpr char MASKED_VALUE[] = "*****";  // shown in place of a secret

// Not for server lists. Does not mask secrets. Empty for arrays; for an IPv6 address no text, but its 16 bytes.
std::string settingText(const SettingSpec& setting, const SettingValue& value);

SettingValue defaultValue(const SettingSpec& setting);  // SettingSpec::defaultText as a value

// True if a number, or the length of a text, is between SettingSpec::min and max. The length of an IPv4 address is that
// of its text. Server lists are never in range; arrays, single characters and IPv6 addresses always are.
bool isInRange(const SettingSpec& setting, const SettingValue& value);

bool isDecimal(std::string_view text);  // true also for an empty text

// The parts between the commas. Spare commas count for nothing: ",a,,b," gives "a" and "b". If there is no other part,
// the result is one empty part.
std::vector<std::string> splitAtCommas(std::string_view text);
CServerList serversIn(std::string_view text);  // splits at commas; what is no address counts as a host name

// The IPv4 address in an IPv6 address of the form "::ffff:10.1.1.1", its first octet in the most significant byte. None
// for any other IPv6 address.
std::optional<uint32_t> embeddedIPv4(const IPv6Bytes& address);
