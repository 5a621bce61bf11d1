// The text for the configuration file of the SNMP agent, the program "snmpd".
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct SnmpAgentInfo {
    std::string hostName;
    std::string model;       // the setting MODEL
    std::string modulePath;  // the library by which the agent asks the phone
    // The password that network managers give. If isCommunity() refuses it, nobody may read the phone.
    std::string community;
    // The IPv4 addresses of those that may read the phone, the first octet the most significant. Empty: nobody may.
    std::vector<uint32_t> managers;
};
std::string agentConfiguration(const SnmpAgentInfo& info);

// True: the text can be a community, which has 1 to 32 visible ASCII characters other than quotes, "#" and "\".
bool isCommunity(std::string_view text);
