// The values that can be read by SNMP. leaves.inc lists them with their numbers.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

// Returns the value with the number `leaf` as the agent gets it, or std::nullopt if there is none. A number is 32-bit
// little-endian, an IPv4 address in network byte order, and a text is truncated to 255 octets and padded with zeros to
// 256. Thread-safe, but do not call with a lock held.
std::optional<std::string> snmpValue(int32_t leaf);
