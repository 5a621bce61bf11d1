#include <algorithm>
#include <functional>

#include "core/net/ipv6Address.h"
#include "manager/maint/filter/filterRuleSet.h"

namespace {

constexpr int SIGNALLING_PORT = 1720;

std::string decimal(int64_t value) {
    return std::to_string(value);
}

template <class Values, class Text>
std::string listOf(const Values& values, Text textOf) {
    std::string list;
    for (const auto& value : values)
        list += (list.empty() ? "{ " : ", ") + textOf(value);
    return list + " }";
}

std::string icmpMatch(const CFilterRule& rule) {
    // Bit offsets into the ICMP error, which quotes the IP header of the packet.
    constexpr int QUOTED_PROTOCOL = 8 * (8 + 9), QUOTED_PORT = 8 * (8 + 20 + 2);
    std::string match = rule.types.empty() ? "meta l4proto icmp" : "icmp type " + listOf(rule.types, decimal);
    if (rule.code != CFilterRule::ANY)
        match += " icmp code " + decimal(rule.code);
    if (rule.lastQuotedPort != 0)
        match += " @th," + decimal(QUOTED_PROTOCOL) + ",8 17 @th," + decimal(QUOTED_PORT) + ",16 " +
                 decimal(rule.firstQuotedPort) + "-" + decimal(rule.lastQuotedPort);
    return match;
}

std::string udpMatch(const CFilterRule& rule) {
    std::string match = "meta nfproto ipv4 meta l4proto udp";
    if (rule.source != 0)
        match += " ip saddr " + ipv4Text(rule.source);
    if (rule.sourcePort != 0)
        match += " udp sport " + decimal(rule.sourcePort);
    if (rule.destinationPort != 0)
        match += " udp dport " + decimal(rule.destinationPort);
    return match;
}

std::string matchOf(const CFilterRule& rule) {
    switch (rule.protocol) {
        case FilterProtocol::ARP:
            return "arp operation " + listOf(rule.types, decimal);
        case FilterProtocol::ICMP:
            return icmpMatch(rule);
        case FilterProtocol::TCP:
            return "tcp flags == " + decimal(rule.types.at(0));
        default:
            return udpMatch(rule);
    }
}

std::string rateOf(const CFilterRule& rule, int senders = 1) {
    constexpr int MIN_DEFAULT_BURST = 10;
    const int burst = rule.burst != 0 ? rule.burst : std::max(rule.packetsPerSecond, MIN_DEFAULT_BURST);
    return "limit rate over " + decimal(senders * rule.packetsPerSecond) + "/second burst " + decimal(senders * burst) +
           " packets";
}

std::string line(const std::string& rule) {
    return "    " + rule + "\n";
}

// UDP is limited per sender, so that a flood from one sender does not block the others.
std::string limitText(const CFilterRule& rule) {
    const std::string match = matchOf(rule);
    if (rule.protocol == FilterProtocol::UDP && rule.source == 0)
        return line(match + " update @senders { ip saddr " + rateOf(rule) + " } drop");
    const bool isForOneSender = rule.protocol == FilterProtocol::UDP;
    return line(match + " " + rateOf(rule) + " drop") + (isForOneSender ? line(match + " accept") : "");
}

std::string textOf(const CFilterRule& rule) {
    if (rule.action == FilterAction::LIMIT)
        return limitText(rule);
    return line(matchOf(rule) + (rule.action == FilterAction::ACCEPT ? " accept" : " drop"));
}

// Returns the position of a rule, since nftables applies the first rule that matches: limits for a single sender, other
// limits, ACCEPT, DROP.
int rankOf(const CFilterRule& rule) {
    if (rule.action == FilterAction::LIMIT)
        return rule.source != 0 ? 0 : 1;
    return rule.action == FilterAction::ACCEPT ? 2 : 3;
}

std::vector<CFilterRule> inOrder(std::vector<CFilterRule> rules) {
    std::ranges::stable_sort(rules, {}, rankOf);
    return rules;
}

std::string ipRules(const CFilterRuleSet& set, FilterDirection direction) {
    std::string text;
    for (const CFilterRule& rule : inOrder(set.rules)) {
        const bool matchesDirection = rule.direction == direction || rule.direction == FilterDirection::BOTH;
        // ICMPv6 rules use the type numbers of the board's driver, so they are omitted. All ICMPv6 packets then pass,
        // which IPv6 requires.
        const bool isSupported = rule.protocol != FilterProtocol::ARP && rule.protocol != FilterProtocol::ICMPV6;
        if (matchesDirection && isSupported)
            text += textOf(rule);
    }
    return text;
}

std::string broadcastRule(const CFilterRuleSet& set) {
    const std::string others =
        set.broadcastPorts.empty() ? "meta l4proto udp" : "udp dport != " + listOf(set.broadcastPorts, decimal);
    return line("meta nfproto ipv4 meta pkttype broadcast " + others + " drop");
}

std::string signallingRules(const CFilterRuleSet& set) {
    if (set.signallingPeers.empty())
        return "";
    std::vector<std::string> peers, peers6;
    for (const CDSIPAddress& peer : set.signallingPeers) {
        if (peer.GetIPv4() != 0)
            peers.push_back(ipv4Text(peer.GetIPv4()));
        else
            peers6.push_back(ipv6Text(peer.getIP6Address()));
    }
    const auto dropOthers = [](const char* protocol, const char* sender, const std::vector<std::string>& admitted) {
        const std::string others =
            admitted.empty() ? "" : std::string(sender) + " != " + listOf(admitted, std::identity()) + " ";
        return line(std::string("meta nfproto ") + protocol + " tcp dport " + decimal(SIGNALLING_PORT) + " " + others +
                    "drop");
    };
    return dropOthers("ipv4", "ip saddr", peers) + dropOthers("ipv6", "ip6 saddr", peers6);
}

// Limits ARP requests for the phone's address per sender. Otherwise a flood from one sender would block the router's
// requests, and the router could no longer reach the phone. A higher limit for all senders together covers floods with
// forged sender addresses.
std::string arpRules(const CFilterRuleSet& set) {
    constexpr int SENDERS = 10;
    std::string text;
    for (const CFilterRule& rule : set.rules) {
        if (rule.protocol != FilterProtocol::ARP)
            continue;
        const std::string address = ipv4Text(set.address), any = matchOf(rule);
        const std::string own = any + (set.address != 0 ? " arp daddr ip " + address : "");
        if (set.address != 0)
            text += line(any + " arp daddr ip != " + address + (set.acceptsGratuitousArp ? " " + rateOf(rule) : "") +
                         " drop");
        text += line(own + " update @senders { arp saddr ether " + rateOf(rule) + " } drop");
        text += line(own + " " + rateOf(rule, SENDERS) + " drop");
    }
    return text;
}

std::string chain(const char* name, const char* hook, const char* interfaceMatch, const std::string& rules) {
    return std::string("  chain ") + name + " {\n" + line(std::string("type filter hook ") + hook + " priority 0") +
           line(std::string(interfaceMatch) + " \"lo\" accept") + rules + "  }\n";
}

// Flushes and refills the table. If it were deleted, the kernel would drop all packets that are queued for the VPN's
// netfilter hook.
std::string table(const std::string& name, const char* typeOfSenders, const std::string& chains) {
    const std::string begin = "table " + name + " {\n";
    return begin + "  set senders {\n    type " + typeOfSenders +
           "; size 65535; flags dynamic, timeout; timeout 10s\n  }\n}\nflush table " + name + "\nflush set " + name +
           " senders\n" + begin + chains + "}\n";
}

}  // namespace

std::string nftablesText(const CFilterRuleSet& set) {
    const std::string received = broadcastRule(set) + signallingRules(set) + ipRules(set, FilterDirection::RECEIVED);
    return table("inet phone", "ipv4_addr",
                 chain("received", "input", "iifname", received) +
                     chain("sent", "output", "oifname", ipRules(set, FilterDirection::SENT))) +
           table("arp phone", "ether_addr", chain("received", "input", "iifname", arpRules(set)));
}
