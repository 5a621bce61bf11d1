// All rules of the packet filter, and their form for the kernel.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/net/ipAddress.h"
#include "manager/maint/filter/filterRule.h"

struct CFilterRuleSet {
    std::vector<CFilterRule> rules;
    uint32_t address = 0;  // the phone's own, in the form of CFilterRule::source; 0: not known
    // Whether ARP requests for other addresses pass, up to the rate of the rule for ARP. Without such a rule, or while
    // `address` is 0, this has no effect.
    bool takesGratuitousArp = false;
    std::set<uint16_t> broadcastPorts;  // UDP broadcasts to other ports are dropped

    // If this is not empty, only these can open a signalling connection without TLS.
    std::vector<CDSIPAddress> signallingPeers;

    void ReplaceRule(CFilterRule rule);            // replaces the rule with the same name, or adds the rule
    bool RemoveRuleByName(std::string_view name);  // false: there is no such rule

    bool operator==(const CFilterRuleSet&) const = default;
};

// The rules as a script for nftables. It also removes the rules that this phone has set before.
std::string nftablesText(const CFilterRuleSet& set);
