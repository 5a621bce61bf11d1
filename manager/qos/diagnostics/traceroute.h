// Traces the route to an IPv4 address, by a program that the phone starts and that reports over a UNIX socket.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>

#include "platform/network/stream.h"

struct TracedHop {
    static constexpr uint16_t NO_ANSWER = 0xFFFF;
    static constexpr int MOST = 30;

    int number = 0;  // from 1
    uint32_t address = 0;
    std::array<uint16_t, 3> times{NO_ANSWER, NO_ANSWER, NO_ANSWER};  // milliseconds
    bool isFinal = false;

    uint16_t meanTime() const;  // 0 without any answer
    bool operator==(const TracedHop&) const = default;
};
using HopListener = std::function<void(const TracedHop&)>;

// In the calling task, and one at a time; each hop is told as it is done. Ends early, with false, when the task is
// asked to.
bool TrcThread(const std::string& address, const HopListener& listener);

bool trcReceiveInformation(Stream& client, const HopListener& listener);
