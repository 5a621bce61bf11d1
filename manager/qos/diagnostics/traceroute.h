// Traces the route to an IPv4 address with an external program, which sends its results over a UNIX socket.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>

#include "platform/network/stream.h"

struct TracedHop {
    static constexpr uint16_t NO_ANSWER = 0xFFFF;  // in `times`
    static constexpr int MAX_COUNT = 30;           // no trace has more hops

    int number = 0;        // from 1
    uint32_t address = 0;  // IPv4, in host byte order; 0: the hop has not replied
    std::array<uint16_t, 3> times{NO_ANSWER, NO_ANSWER, NO_ANSWER};  // of three probes, in milliseconds, at least 1
    bool isFinal = false;                                            // the route has reached its destination

    uint16_t meanTime() const;  // of the probes that were answered; 0 if none was
    bool operator==(const TracedHop&) const = default;
};
using HopListener = std::function<void(const TracedHop&)>;

// Traces in the calling task, after waiting for any other trace to end. Calls the listener for each hop. Returns true
// if the trace has finished, even without having reached the address. Returns false if it has failed, perhaps after
// some hops, or if the calling task has been told to stop.
bool TrcThread(const std::string& address, const HopListener& listener);

// The part of TrcThread that reads the program's results. Returns the same.
bool trcReceiveInformation(Stream& client, const HopListener& listener);
