// All rules of the packet filter, and their conversion for the kernel.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/net/ipAddress.h"
#include "manager/maint/filter/filterRule.h"

struct CFilterRuleSet {
    std::vector<CFilterRule> rules;
    uint32_t address = 0;  // the phone's own IPv4 address, in host byte order; 0 if it is not known
    // Gratuitous ARP requests announce the sender's own address, so they ask for an address that is not the phone's. If
    // true, the phone accepts all ARP requests for other addresses, up to the rate of the ARP rule; otherwise it drops
    // them. Has no effect without an ARP rule, or while `address` is 0.
    bool acceptsGratuitousArp = false;
    std::set<uint16_t> broadcastPorts;  // UDP broadcasts to all other ports are dropped

    // If not empty, only these peers can open a signalling connection without TLS.
    std::vector<CDSIPAddress> signallingPeers;

    void ReplaceRule(CFilterRule rule);            // replaces the rule with the same name, or adds a new one
    bool RemoveRuleByName(std::string_view name);  // returns false if there is no such rule

    bool operator==(const CFilterRuleSet&) const = default;
};

// Returns an nftables script that replaces the phone's previous rules with these.
std::string nftablesText(const CFilterRuleSet& set);
