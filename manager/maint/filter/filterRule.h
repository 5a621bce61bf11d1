// A rule of the packet filter. The filter first drops broadcasts and connections according to the lists in
// CFilterRuleSet. Then it applies the LIMIT rules, the ACCEPT rules and the DROP rules, in this order. A packet that
// matches no rule passes.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class FilterAction {
    DROP,
    ACCEPT,
    // Drops packets above the rate. Packets below the rate are accepted if the rule has a `source`; otherwise the
    // following rules decide.
    LIMIT,
};
enum class FilterProtocol {
    ARP,  // only with LIMIT
    ICMP,
    TCP,
    UDP,     // only over IPv4
    ICMPV6,  // not enforced: all ICMPv6 packets pass
};
enum class FilterDirection { RECEIVED, SENT, BOTH };

struct CFilterRule {
    std::string name;  // unique
    FilterProtocol protocol{};
    FilterAction action{};
    FilterDirection direction{};
    // The packets that the rule matches.
    // - ICMP: the ICMP types; all if empty.
    // - ARP: the ARP operations.
    // - TCP: one element, a bit mask: the packet must have exactly these flags.
    // - UDP: always empty.
    std::vector<int> types;
    int packetsPerSecond = 0;  // for LIMIT: per sender for ARP and UDP, otherwise in total
    int burst = 0;             // for LIMIT, in packets; 0: `packetsPerSecond`, but at least ten
    int code = ANY;            // the ICMP code

    // For UDP. 0: any address or port.
    uint32_t source = 0;  // IPv4, in host byte order
    uint16_t sourcePort = 0;
    uint16_t destinationPort = 0;

    // For ICMP errors: matches only errors about UDP packets to these ports. 0: matches all errors.
    uint16_t firstQuotedPort = 0;
    uint16_t lastQuotedPort = 0;

    static constexpr int ANY = -1;
    bool operator==(const CFilterRule&) const = default;
};
