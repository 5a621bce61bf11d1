// The pings and traces that the call server asks for. Each runs in a task of its own, which tells the outcome; while
// one runs, another of its kind is refused with false.
#pragma once

#include <chrono>

#include "manager/qos/diagnostics/traceroute.h"

struct PingSummary {
    int sent = 0;
    int returned = 0;
    std::chrono::microseconds lowest{}, highest{}, average{};
};

bool ping_build_response(const std::string& address, int count, std::chrono::seconds apart,
                         std::function<void(const PingSummary&)> answer);

// `failed` is called when not even one hop could be told.
bool tracerouteRun(const std::string& address, HopListener answer, std::function<void()> failed);
void tracerouteCancel();
