// Pings and traces that the call server requests. Only one task may start them. Each runs in a task of its own, which
// also makes the callbacks. One ping and one trace can run at a time. The functions return false, and make no
// callback, if another one of the same kind is still running or the task cannot be started.
#pragma once

#include <chrono>

#include "manager/qos/diagnostics/traceroute.h"

struct PingSummary {
    int sent = 0;
    int returned = 0;
    std::chrono::microseconds lowest{}, highest{}, average{};
};

// Sends `count` pings to an IP address, at this interval, and then calls `onResult` once.
bool ping_build_response(const std::string& address, int count, std::chrono::seconds interval,
                         std::function<void(const PingSummary&)> onResult);

// Calls `onHop` once for each hop to an IPv4 address, including hops that do not reply. If there is no hop at all,
// calls `onFailure` instead, but not after tracerouteCancel.
bool tracerouteRun(const std::string& address, HopListener onHop, std::function<void()> onFailure);
// Tells the trace to stop, and does not block: `onHop` may still be called. Another trace can be started immediately.
void tracerouteCancel();
