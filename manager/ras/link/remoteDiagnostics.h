// Pings and traces for the call server, to an IPv4 address. Each call returns at once. The results go to the server as
// they come. One ping and one trace can run at a time. A second ping is reported as failed, a second trace is ignored.
#pragma once

#include <string>

#include "platform/h323/messages/nsd.h"

void startRemotePing(const std::string& target, const nsd::RemotePingRequest& request);
void startRemoteTraceroute(const std::string& target);
