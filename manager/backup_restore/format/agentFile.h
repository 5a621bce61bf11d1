// The file that describes an agent's greetings on the backup server. The recordings lie beside it.
#pragma once

#include "application/options/greetings/agentGreetings.h"

std::string buildCCAgentFileToStore(const AgentGreetings& greetings);

// None for what is no such file. Whatever folder it names, a recording lies in the phone's own.
std::optional<AgentGreetings> parseAgentFile(std::string_view file);
