// The file that describes an agent's greetings, on the backup server and on the phone. The recordings are next to it.
#pragma once

#include "application/options/greetings/agentGreetings.h"

std::string buildCCAgentFileToStore(const AgentGreetings& greetings);

// Returns std::nullopt if the text is no such file. A greeting without a label or a recording is left empty. The result
// has the paths of the recordings in the phone's own folder, whatever folder the file names.
std::optional<AgentGreetings> parseAgentFile(std::string_view file);
