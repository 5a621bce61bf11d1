// Pings and traceroutes that the server requests from a phone.
#pragma once

#include <optional>

#include "platform/h323/messages/nsd.h"
#include "tools/callserver/words.h"

// Parse the arguments of a command. Throw BadCommand if they are invalid.
nsd::RemotePingRequest pingRequest(Words& words);         // ADDRESS COUNT
nsd::RemoteTracerouteRequest traceRequest(Words& words);  // ADDRESS

// Describes a phone's response: "ping 10.0.0.1: 2 of 3", "hop 1 10.0.0.1", "last hop 2 10.0.1.1", "ping failed" or
// "trace failed". Returns std::nullopt for any other message.
std::optional<std::string> probeResponseText(const nsd::NonStandardDataMessage& message);
