// The pings and traces that the server has a phone make.
#pragma once

#include <optional>

#include "platform/h323/messages/nsd.h"
#include "tools/callserver/words.h"

nsd::RemotePingRequest pingRequest(Words& words);         // ADDRESS COUNT
nsd::RemoteTracerouteRequest traceRequest(Words& words);  // ADDRESS

// "ping 10.0.0.1: 2 of 3", "hop 1 10.0.0.1", "last hop 2 10.0.1.1". None for any other message.
std::optional<std::string> probeAnswerText(const nsd::NonStandardDataMessage& message);
