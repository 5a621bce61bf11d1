// The parameters of the signalling connection.
#pragma once

#include <chrono>
#include <cstdint>

#include "core/net/ipAddress.h"

// Of the next connection that the phone opens.
struct ConnectionParameters {
    CDSIPAddress server;  // empty if the phone knows no reachable server
    uint16_t serverPort = 0;
    CDSIPAddress local;      // the phone's address in its messages: IPv6 if it registers by IPv6, otherwise IPv4
    uint16_t localPort = 0;  // the first one to try
    bool tls = false;
};

// The TCP keep-alive parameters, set by the call server.
struct LinkKeepAlive {
    bool enabled = true;
    std::chrono::seconds idle{30};      // idle time before the first probe
    std::chrono::seconds interval{10};  // between two probes
    int probes = 6;                     // the connection is lost after this many unanswered probes
};
