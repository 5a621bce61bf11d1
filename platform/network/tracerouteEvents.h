// What the traceroute program sends to the phone: events, each followed by its data, in the machine's own byte order.
#pragma once

#include <array>
#include <cstdint>

constexpr char TRACEROUTE_SOCKET[] = "/var/run/traceroute_socket";

enum TracerouteEvent : int32_t {
    TRC_END = 0,  // the last event; the program may also just close the connection
    TRC_ACK = 1,
    CBK_HOPNUMBER = 2,  // int32_t: the number of the hop to which the next events belong
    CBK_ADDR = 3,       // TracerouteText: the hop's address
    CBK_RTT = 4,        // double: how many milliseconds the answer to the next probe took
    CBK_FINAL_HOP = 5,
    CBK_ERROR = 6,  // TracerouteText: why the last probe does not count
};
using TracerouteText = std::array<char, 20>;  // filled up with zeros
