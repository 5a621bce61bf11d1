// Pings and traces that the server asks a phone for.
#pragma once

#include <optional>

#include "platform/h323/messages/nsd.h"
#include "tools/callserver/words.h"

// These two read the words of a command. They throw BadCommand for words that do not fit.
nsd::RemotePingRequest pingRequest(Words& words);         // ADDRESS COUNT
nsd::RemoteTracerouteRequest traceRequest(Words& words);  // ADDRESS

// Describes a phone's answer: "ping 10.0.0.1: 2 of 3", "hop 1 10.0.0.1", "last hop 2 10.0.1.1", or that the ping or the
// trace has failed. None for any other message.
std::optional<std::string> probeAnswerText(const nsd::NonStandardDataMessage& message);
