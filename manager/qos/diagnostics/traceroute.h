// Traces the route to an IPv4 address. A program does the work; it sends its findings over a UNIX socket.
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
    uint32_t address = 0;  // the first octet in the highest byte; 0: the hop has not answered
    std::array<uint16_t, 3> times{NO_ANSWER, NO_ANSWER, NO_ANSWER};  // of three probes, in milliseconds, at least 1
    bool isFinal = false;                                            // the route has reached its destination

    uint16_t meanTime() const;  // of the probes that were answered; 0 if none was
    bool operator==(const TracedHop&) const = default;
};
using HopListener = std::function<void(const TracedHop&)>;

// Traces in the calling task, and first waits for the end of any other trace. The listener is called for each hop.
// True: the trace is over, perhaps without having reached the address. False: it failed, perhaps after some hops, or
// the calling task has been asked to end.
bool TrcThread(const std::string& address, const HopListener& listener);

// The part of TrcThread that reads the program's findings, with the same result.
bool trcReceiveInformation(Stream& client, const HopListener& listener);
