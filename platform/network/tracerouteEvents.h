// What the traceroute program sends to the phone: events, each followed by its data, in host byte order.
#pragma once

#include <array>
#include <cstdint>

// The Unix domain socket on which the phone listens for the program.
constexpr char TRACEROUTE_SOCKET[] = "/var/run/traceroute_socket";

enum TracerouteEvent : int32_t {
    TRC_END = 0,        // the last event; the program may also just close the connection
    TRC_ACK = 1,        // the program has started
    CBK_HOPNUMBER = 2,  // int32_t: the number of the hop to which the next events belong, from 1
    CBK_ADDR = 3,       // TracerouteText: the hop's address; "0.0.0.0" if the hop has not replied
    CBK_RTT = 4,        // double: the round-trip time of a probe in milliseconds; meaningless if CBK_ERROR follows
    CBK_FINAL_HOP = 5,  // the hop is the target of the trace
    CBK_ERROR = 6,      // TracerouteText: why the last probe had no reply
};
using TracerouteText = std::array<char, 20>;  // ends with at least one zero
