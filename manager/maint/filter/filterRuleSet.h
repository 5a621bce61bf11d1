// All that the packet filter is to do.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/net/ipAddress.h"
#include "manager/maint/filter/filterRule.h"

struct CFilterRuleSet {
    std::vector<CFilterRule> rules;
    uint32_t address = 0;  // the phone's own, as CFilterRule::source; 0: not known
    bool takesGratuitousArp = false;
    std::set<uint16_t> broadcastPorts;  // UDP; other broadcasts are dropped

    // While there are any, only they may open a connection to the port of the signalling.
    std::vector<CDSIPAddress> signallingPeers;

    void ReplaceRule(CFilterRule rule);
    bool RemoveRuleByName(std::string_view name);

    bool operator==(const CFilterRuleSet&) const = default;
};

// The same for nftables, as a whole that takes the place of what this phone has set before.
std::string nftablesText(const CFilterRuleSet& set);
