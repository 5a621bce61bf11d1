// Between which addresses the signalling connection is to run, as registration has learnt them.
#pragma once

#include <chrono>
#include <cstdint>

#include "core/net/ipAddress.h"

struct SignallingPlan {
    CDSIPAddress server;  // empty: the phone knows none that it can reach
    uint16_t serverPort = 0;
    CDSIPAddress local;      // the phone's address in its messages: IPv6 if it registers by IPv6, otherwise IPv4
    uint16_t localPort = 0;  // the first one to try
    bool tls = false;
};

// When TCP asks whether the server is still there, as the call server wants it.
struct LinkKeepAlive {
    bool enabled = true;
    std::chrono::seconds idle{30};      // without any data, until the first question
    std::chrono::seconds interval{10};  // between two questions
    int probes = 6;                     // unanswered questions after which the connection is lost
};
