// Generates the configuration file of the SNMP agent, the program "snmpd".
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct SnmpAgentInfo {
    std::string hostName;
    std::string model;       // the setting MODEL
    std::string modulePath;  // the agent's plug-in that gets the values from the phone
    // If isCommunity() rejects it, nobody can read the phone.
    std::string community;
    // The IPv4 addresses that may read the phone, in host byte order. If empty, nobody can.
    std::vector<uint32_t> managers;
};
std::string agentConfiguration(const SnmpAgentInfo& info);

// Returns whether the text is a valid community: 1 to 32 visible ASCII characters other than quotes, "#" and "\".
bool isCommunity(std::string_view text);
