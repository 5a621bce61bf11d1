// The values that network managers can read by SNMP. leaves.inc lists them with their numbers. Any task may call that
// holds no lock.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

// The value in the form that the agent gets: a number in four octets, the lowest first; an IPv4 address in network
// order; or a text of up to 255 octets, filled with zeros to 256. None: there is no value with the number `leaf`.
std::optional<std::string> answerLeaf(int32_t leaf);
