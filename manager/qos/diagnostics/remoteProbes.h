// Pings and traces that the call server asks for. Only one task may start them. Each runs in a task of its own, which
// also calls `answer`. One ping and one trace can run at a time. False: nothing will be called, since another of its
// kind is still running or the task cannot be started.
#pragma once

#include <chrono>

#include "manager/qos/diagnostics/traceroute.h"

struct PingSummary {
    int sent = 0;
    int returned = 0;
    std::chrono::microseconds lowest{}, highest{}, average{};
};

// Sends `count` pings to an IP address, `apart` from each other, and then answers once.
bool ping_build_response(const std::string& address, int count, std::chrono::seconds apart,
                         std::function<void(const PingSummary&)> answer);

// Calls `answer` once for each hop to an IPv4 address, also for one that does not reply. If there is no hop at all,
// calls `failed` instead, but not after tracerouteCancel.
bool tracerouteRun(const std::string& address, HopListener answer, std::function<void()> failed);
// Asks the trace to end, and does not wait: `answer` may still be called. Another trace can be started at once.
void tracerouteCancel();
