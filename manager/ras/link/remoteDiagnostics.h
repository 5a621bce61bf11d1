// The call server's requests for a ping or a trace. Each call returns at once; the answers follow on the channel.
#pragma once

#include <string>

#include "platform/h323/messages/nsd.h"

void startRemotePing(const std::string& target, const nsd::RemotePingRequest& request);
void startRemoteTraceroute(const std::string& target);
