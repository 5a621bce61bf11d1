// Pings and traces that the call server asks for. Each call returns at once. The results go to the server as they come.
// Only one ping and one trace run at a time: meanwhile another ping fails, and another trace is ignored.
#pragma once

#include <string>

#include "platform/h323/messages/nsd.h"

void startRemotePing(const std::string& target, const nsd::RemotePingRequest& request);
void startRemoteTraceroute(const std::string& target);
