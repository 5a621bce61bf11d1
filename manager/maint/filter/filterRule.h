// One rule of the packet filter. First the filter drops broadcasts and connections by the lists of CFilterRuleSet. Then
// limits count, then the rules that accept, then those that drop. A packet that no rule is for passes.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class FilterAction {
    DROP,
    ACCEPT,
    // Drops what exceeds the rate. A rule with a `source` accepts the rest; otherwise the other rules decide on it.
    LIMIT,
};
enum class FilterProtocol {
    ARP,  // only with LIMIT
    ICMP,
    TCP,
    UDP,     // only over IPv4
    ICMPV6,  // these rules are only recorded: all ICMPv6 packets pass
};
enum class FilterDirection { RECEIVED, SENT, BOTH };

struct CFilterRule {
    std::string name;  // no two rules have the same name
    FilterProtocol protocol{};
    FilterAction action{};
    FilterDirection direction{};
    // Which packets the rule is for.
    // - ICMP: those of these types; empty: all.
    // - ARP: those with these operations.
    // - TCP: those with exactly the flags whose sum is the only element.
    // - UDP: always empty.
    std::vector<int> types;
    int packetsPerSecond = 0;  // for LIMIT. ARP and UDP packets are counted for each sender, others all together
    int burst = 0;             // for LIMIT: so many may come at once; 0: `packetsPerSecond`, but at least ten
    int code = ANY;            // the code of ICMP

    // For UDP. 0 stands for any address or port.
    uint32_t source = 0;  // IPv4, the first octet in the most significant byte
    uint16_t sourcePort = 0;
    uint16_t destinationPort = 0;

    // For ICMP errors: the rule is only for errors about UDP packets to these ports. 0: for all errors.
    uint16_t firstQuotedPort = 0;
    uint16_t lastQuotedPort = 0;

    static constexpr int ANY = -1;
    bool operator==(const CFilterRule&) const = default;
};
