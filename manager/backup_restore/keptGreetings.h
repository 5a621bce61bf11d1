// Keeps the greetings of call-centre agents on the phone's flash, beside their recordings. If there is a backup server,
// they stay until it has them; otherwise until another agent logs in.
#pragma once

#include <vector>

#include "application/options/greetings/agentGreetings.h"

struct KeptGreetings {
    AgentGreetings own;      // as the agent has them on this phone
    AgentGreetings servers;  // as the server had them last; what `own` lacks of them the agent has deleted
};

void keepGreetings(const std::string& agent, const KeptGreetings& greetings);
std::optional<KeptGreetings> keptGreetings(const std::string& agent);
void dropKeptGreetings(const std::string& agent);    // leaves the recordings, which the agent may be using
std::vector<std::string> agentsWithKeptGreetings();  // the one with the latest change first

// The kept greetings of the agent who has just logged in. Also deletes files of other agents that no server will get.
AgentGreetings recallGreetings();
