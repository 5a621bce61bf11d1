// The greetings of agents on the phone's flash, beside their recordings. Without a backup server those of the last
// agent stay there until another one logs in; else they wait until the server has them, whoever is there by then.
#pragma once

#include <vector>

#include "application/options/greetings/agentGreetings.h"

struct KeptGreetings {
    AgentGreetings own;
    AgentGreetings servers;  // as this phone has last known them; what his own lack of these, the agent has taken away
};

void keepGreetings(const std::string& agent, const KeptGreetings& greetings);
std::optional<KeptGreetings> keptGreetings(const std::string& agent);
void dropKeptGreetings(const std::string& agent);    // but not the recordings, which he may be using
std::vector<std::string> agentsWithKeptGreetings();  // who has changed his last comes first

// For the agent who has logged in. What nobody waits for of the others goes.
AgentGreetings recallGreetings();
