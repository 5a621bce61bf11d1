// What the traceroute program tells the phone: events, each with its data, in the machine's own byte order.
#pragma once

#include <array>
#include <cstdint>

constexpr char TRACEROUTE_SOCKET[] = "/var/run/traceroute_socket";

enum TracerouteEvent : int32_t {
    TRC_END = 0,  // of all; or the connection ends
    TRC_ACK = 1,
    CBK_HOPNUMBER = 2,  // int32_t: of the hop that begins
    CBK_ADDR = 3,       // TracerouteText
    CBK_RTT = 4,        // double: milliseconds, of the next probe
    CBK_FINAL_HOP = 5,
    CBK_ERROR = 6,  // TracerouteText: why the last probe does not count
};
using TracerouteText = std::array<char, 20>;  // filled up with zeros
