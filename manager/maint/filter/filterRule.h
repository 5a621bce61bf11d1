// One rule of the packet filter.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class FilterAction { DROP, ACCEPT, LIMIT };
enum class FilterProtocol { ARP, ICMP, TCP, UDP, ICMPV6 };
enum class FilterDirection { RECEIVED, SENT, BOTH };

struct CFilterRule {
    std::string name;  // a rule replaces the one that has the same
    FilterProtocol protocol{};
    FilterAction action{};
    FilterDirection direction{};
    std::vector<int> types;    // of ICMP, the operations of ARP, or the flags of TCP as a whole; none: all
    int packetsPerSecond = 0;  // of a limit
    int burst = 0;             // so many may come at once; 0: those of a second, or ten
    int code = ANY;            // of ICMP

    // UDP. What is 0 may be anything.
    uint32_t source = 0;  // IPv4, the first octet in the most significant byte
    uint16_t sourcePort = 0;
    uint16_t destinationPort = 0;

    // An ICMP error only counts when the packet it complains about was sent by UDP to these ports.
    uint16_t firstQuotedPort = 0;
    uint16_t lastQuotedPort = 0;

    static constexpr int ANY = -1;
    bool operator==(const CFilterRule&) const = default;
};
