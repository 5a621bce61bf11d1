// Keeps the greetings of call-centre agents in the phone's flash, next to their recordings. With a backup server, it
// keeps those of the last eight agents until the server has them. Without one, it keeps only those of the last agent,
// who gets them back at the next login if AGTGREETLOGOUTDEL is 0.
#pragma once

#include <vector>

#include "application/options/greetings/agentGreetings.h"

struct StoredGreetings {
    AgentGreetings own;           // the agent's greetings on this phone
    AgentGreetings lastOnServer;  // what the server had last; the agent has deleted those that `own` lacks
};

// `agent` is what agentIdForFiles() returns.
void storeGreetings(const std::string& agent, const StoredGreetings& greetings);
std::optional<StoredGreetings> storedGreetings(const std::string& agent);
void deleteStoredGreetings(const std::string& agent);  // keeps the recordings, which the agent may be using
std::vector<std::string> agentsWithStoredGreetings();  // the agent with the latest change first

// Call after an agent's login. Returns the greetings that the phone has kept for this agent, or empty ones. Deletes all
// greetings and recordings that are no longer needed.
AgentGreetings loadGreetings();
