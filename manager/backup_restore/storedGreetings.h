// Keeps the greetings of call-centre agents on the phone's flash, beside their recordings. With a backup server: those
// of the last eight agents, until the server has them. Without one: only those of the last agent, who gets them back at
// the next login if AGTGREETLOGOUTDEL is 0.
#pragma once

#include <vector>

#include "application/options/greetings/agentGreetings.h"

struct StoredGreetings {
    AgentGreetings own;      // as the agent has them on this phone
    AgentGreetings servers;  // as the server had them last; what `own` lacks of them the agent has deleted
};

// `agent` is what agentIdForFiles() returns.
void storeGreetings(const std::string& agent, const StoredGreetings& greetings);
std::optional<StoredGreetings> storedGreetings(const std::string& agent);
void deleteStoredGreetings(const std::string& agent);  // leaves the recordings, which the agent may be using
std::vector<std::string> agentsWithStoredGreetings();  // the one with the latest change first

// Call it when an agent has logged in. Answers the greetings that the phone has kept for this agent; empty if there are
// none. Deletes all greetings and recordings that need not stay any longer.
AgentGreetings loadGreetings();
