// Pings and traceroutes to an IPv4 address, requested by the call server. These functions do not block; the results are
// sent to the server as they arrive. One ping and one traceroute can run at a time: a second ping is reported as
// failed, a second traceroute is ignored.
#pragma once

#include <string>

#include "platform/h323/messages/nsd.h"

void startRemotePing(const std::string& target, const nsd::RemotePingRequest& request);
void startRemoteTraceroute(const std::string& target);
