// Pings and traces that the call server asks for. Each call returns at once. The results go to the server as they come.
// During a ping, the server hears that another ping has failed. During a trace, another trace is ignored.
#pragma once

#include <string>

#include "platform/h323/messages/nsd.h"

void startRemotePing(const std::string& target, const nsd::RemotePingRequest& request);
void startRemoteTraceroute(const std::string& target);
