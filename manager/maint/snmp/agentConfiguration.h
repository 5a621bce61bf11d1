// The configuration file of the SNMP agent.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct AgentFacts {
    std::string hostName;
    std::string model;       // as the setting MODEL has it
    std::string modulePath;  // of what answers for the phone
    std::string community;   // the password of the managers
    std::vector<uint32_t> managers;
};
// Who is not named may read nothing.
std::string agentConfiguration(const AgentFacts& facts);

// Every other one could write lines of its own into the file, or is none at all.
bool isCommunity(std::string_view text);
