// What registration has learnt about the signalling connection that is to follow it.
#pragma once

#include <chrono>
#include <cstdint>

#include "core/net/ipAddress.h"

struct SignallingPlan {
    CDSIPAddress server;  // empty when it is of a family that the phone does not speak
    uint16_t serverPort = 0;
    CDSIPAddress local;  // of the same family as the server that the phone is registered with
    uint16_t localPort = 0;
    bool tls = false;
};

// How TCP watches over that connection, as the call server wants it.
struct LinkKeepAlive {
    bool enabled = true;
    std::chrono::seconds idle{30};
    std::chrono::seconds interval{10};
    int probes = 6;
};
