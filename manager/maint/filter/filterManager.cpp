/*
 * Keeps one shared set of wanted filter rules and brings the kernel in line with it. The public
 * functions edit the set under a mutex through change(), which then signals a semaphore. The task
 * from FilterManagerInit() wakes up, copies the set, converts it to an nftables script and hands
 * it over. Callers therefore neither wait for the kernel nor learn of a failure, which is only
 * logged.
 */
#include "manager/maint/filter/filterManager.h"

#include <arpa/inet.h>

#include <cstdio>
#include <mutex>
#include <utility>

#include "core/debug/dumper.h"
#include "core/log/eventLog.h"
#include "core/log/formatText.h"
#include "core/net/ipMode.h"
#include "core/threads/semaphore.h"
#include "manager/data/setting.h"
#include "manager/maint/filter/filterRuleSet.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/network/packetFilter.h"
#include "platform/tasks/taskLib.h"

namespace {

using enum FilterAction;
using enum FilterProtocol;
using enum FilterDirection;

enum IcmpType { ECHO_REPLY = 0, UNREACHABLE = 3, REDIRECT = 5, ECHO = 8, TIME_EXCEEDED = 11 };
// RST_ACK is the sum of RST (4) and ACK (16), since a TCP rule compares the exact flags.
enum TcpFlags { FIN = 1, SYN = 2, RST_ACK = 20 };
constexpr int ARP_REQUEST = 1, PORT_UNREACHABLE = 3;

// Separate from the table because FilterManager_UpdateARPRxRateLimitFilter() uses it as a
// template.
const CFilterRule ARP_LIMIT{"ARP Rx Rate Limit", ARP, LIMIT, RECEIVED, {ARP_REQUEST}, 2, 10};

// The position in this table does not give precedence: "ICMP Drop All" comes early but only
// affects what no ACCEPT rule matches. A received echo request first passes the rate limit and is
// then accepted, while a redirect is dropped.
const CFilterRule FIXED_RULES[] = {
    ARP_LIMIT,
    {"ICMP Drop All", ICMP, DROP, BOTH},
    {"ICMP Accept Rx", ICMP, ACCEPT, RECEIVED, {ECHO_REPLY, UNREACHABLE, ECHO, TIME_EXCEEDED}},
    {"ICMP Accept Tx", ICMP, ACCEPT, SENT, {ECHO_REPLY, ECHO}},
    {"ICMP Rate Limit Rx Pings", ICMP, LIMIT, RECEIVED, {ECHO, TIME_EXCEEDED}, 2, 10},
    {"TCP SYN Flag Rate limit", TCP, LIMIT, RECEIVED, {SYN}, 2},
    {"TCP FIN Flag Rate limit", TCP, LIMIT, RECEIVED, {FIN}, 2},
    {"Drop RST ACK Pkt", TCP, DROP, SENT, {RST_ACK}},
};

// The types are the numbers that the board's driver uses, not those of ICMPv6.
const CFilterRule FIXED_IPV6_RULES[] = {
    {"ICMPv6 Drop All", ICMPV6, DROP, BOTH},
    {"ICMPv6 Accept Rx", ICMPV6, ACCEPT, RECEIVED, {0, 1, 7, 9}},
    {"ICMPv6 Accept Tx", ICMPV6, ACCEPT, SENT, {0, 7, 8, 9}},
};

// Not in the table because it is left out if the phone uses only IPv6. Without a burst value, 2100
// packets may come at once.
const CFilterRule UDP_LIMIT{"UDP_Rate_Limit", UDP, LIMIT, RECEIVED, {}, 2100};

class FilterManager {
public:
    static FilterManager& instance() {
        static NeverDestroyed<FilterManager> manager;
        return *manager;
    }

    void start() {
        // The dump shows the wanted rules, which the task may not have passed on yet.
        CDumper::registerApp("Packet filter",
                             [](FILE* out) { std::fputs(nftablesText(instance().rules()).c_str(), out); });
        if (host().ownsNetwork())
            taskSpawn("tFilter", 150, 0, 0, [this] { return applyRules(); });
    }

    template <class Change>
    void change(Change apply) {
        const std::lock_guard lock(m_mutex);
        apply(m_rules);
        // Signals after the change, so that the woken task finds it in the set.
        m_changed.give();
    }

    CFilterRuleSet rules() {
        const std::lock_guard lock(m_mutex);
        // Returns a copy, so that the slow conversion and the kernel call run without the lock.
        return m_rules;
    }

private:
    int applyRules() {
        CFilterRuleSet applied;
        while (m_changed.take() == CSemaphore::SUCCESS) {
            CFilterRuleSet wanted = rules();
            // Several changes may arrive as one set, and a later signal then finds nothing new.
            // The comparison avoids loading the same rules twice.
            if (wanted == applied)
                continue;
            if (!changePacketFilter(nftablesText(wanted)))
                logFailure("The packet filter does not take its rules");
            // A refused set is remembered too, so it is not tried again until the rules differ.
            applied = std::move(wanted);
        }
        return 0;
    }

    Mutex m_mutex;
    CFilterRuleSet m_rules;
    CSemaphore m_changed;
};

template <class Change>
void change(Change apply) {
    FilterManager::instance().change(apply);
}

// Sets which "destination unreachable" errors the phone may send for packets that it rejects.
void setUnreachableRule(CFilterRuleSet& set) {
    enum { NEVER = 0, TO_TRACEROUTE = 1 };
    constexpr uint16_t FIRST_TRACEROUTE_PORT = 33434, LAST_TRACEROUTE_PORT = 33523;
    CFilterRule rule{"ICMPDU", ICMP, ACCEPT, SENT, {UNREACHABLE}};
    const int mode = setting<eDATA_ICMPDU>();
    // Without this rule, "ICMP Drop All" stops these errors. Modes other than 0 and 1 allow them
    // with every code and for all ports.
    if (mode == NEVER) {
        set.RemoveRuleByName(rule.name);
        return;
    }
    // Ports 33434 to 33523 are 90 ports, enough for the usual 30 hops of traceroute with three
    // probes each.
    if (mode == TO_TRACEROUTE) {
        rule.code = PORT_UNREACHABLE;
        rule.firstQuotedPort = FIRST_TRACEROUTE_PORT;
        rule.lastQuotedPort = LAST_TRACEROUTE_PORT;
    }
    set.ReplaceRule(rule);
}

void setRedirectRule(CFilterRuleSet& set) {
    const CFilterRule rule{"ICMPRED", ICMP, ACCEPT, RECEIVED, {REDIRECT}};
    // "ICMP Accept Rx" does not list redirects, so removing this rule is enough to have them
    // dropped.
    if (setting<eDATA_ICMPRED>() != 0)
        set.ReplaceRule(rule);
    else
        set.RemoveRuleByName(rule.name);
}

std::string nameOf(const GatewayPorts& ports) {
    return formatText("RTP_RL_%d_%x_%d_1", ports.gatewayPort, htonl(ports.gateway), ports.phonePort);
}

}  // namespace

void FilterManagerInit() {
    FilterManager::instance().start();
}

void FilterManager_SetStatRules() {
    // One change for all rules, so the task cannot copy a half-filled set. It also resets the ARP
    // limit to its default, so the configured limit must be set afterwards.
    change([](CFilterRuleSet& set) {
        for (const CFilterRule& rule : FIXED_RULES)
            set.ReplaceRule(rule);
        if (stackConfiguredTo != IP_MODE_IPV4)
            for (const CFilterRule& rule : FIXED_IPV6_RULES)
                set.ReplaceRule(rule);
        if (stackConfiguredTo != IP_MODE_IPV6)
            set.ReplaceRule(UDP_LIMIT);
    });
}

void FilterManager_SetDynRules() {
    change([](CFilterRuleSet& set) {
        setUnreachableRule(set);
        setRedirectRule(set);
        set.acceptsGratuitousArp = setting<eDATA_GRATARP>() != 0;
    });
}

void FilterManager_UpdateARPRxRateLimitFilter() {
    // The copy keeps the name, so it replaces the fixed rule.
    CFilterRule rule = ARP_LIMIT;
    rule.packetsPerSecond = setting<eDATA_ARPREQUESTLIMIT>();
    change([&](CFilterRuleSet& set) { set.ReplaceRule(rule); });
}

void FilterManager_CacheIP() {
    change([](CFilterRuleSet& set) { set.address = setting<eDATA_EXTIPADD>(); });
}

void FilterManager_AddAddressPortFilter(const CDSIPAddress& server) {
    change([&](CFilterRuleSet& set) { set.signallingPeers.push_back(server); });
}

void FilterManager_ClearAddressPortFilters() {
    change([](CFilterRuleSet& set) { set.signallingPeers.clear(); });
}

void FilterManager_AddIpBroadcastFilterPort(uint16_t port) {
    change([=](CFilterRuleSet& set) { set.broadcastPorts.insert(port); });
}

void FilterManager_AddRTPAddressPortFilter(const GatewayPorts& ports, int packetsPerSecond) {
    if (stackConfiguredTo == IP_MODE_IPV6)
        return;
    CFilterRule rule{nameOf(ports), UDP, LIMIT, RECEIVED, {}, packetsPerSecond};
    // With a source, packets below the rate are accepted at once instead of going on to the
    // following rules.
    rule.source = ports.gateway;
    rule.sourcePort = ports.gatewayPort;
    rule.destinationPort = ports.phonePort;
    change([&](CFilterRuleSet& set) { set.ReplaceRule(rule); });
}

void FilterManager_RemoveRTPAddressPortFilter(const GatewayPorts& ports) {
    // If the rule was never added, the set stays equal and the task has nothing to load.
    change([&](CFilterRuleSet& set) { set.RemoveRuleByName(nameOf(ports)); });
}
