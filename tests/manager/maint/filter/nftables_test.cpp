/*
 * Fills rule sets and searches the nftables text made from them, without loading it into the
 * kernel. nftables goes through a chain in order and stops at the first accept or drop that
 * matches, so the place of a rule matters as much as its wording.
 */
#include <gmock/gmock.h>

#include "core/net/ipMode.h"
#include "manager/maint/filter/filterRuleSet.h"

namespace {

using testing::HasSubstr;
using testing::Not;

CDSIPAddress address(const char* text) {
    CDSIPAddress result;
    result.setIPAddress(text);
    return result;
}

// Reports a missing part at once. npos is the largest size_t, so without this check a missing
// second part would satisfy EXPECT_LT.
size_t placeOf(const std::string& text, const char* part) {
    const size_t place = text.find(part);
    EXPECT_NE(place, text.npos) << part << " in " << text;
    return place;
}

TEST(Nftables, LimitComesBeforeAcceptAndAcceptBeforeDrop) {
    CFilterRuleSet set;
    // The rules are added in the reverse of the expected order, so the order in the text must come
    // from their actions.
    set.ReplaceRule({"all", FilterProtocol::ICMP, FilterAction::DROP, FilterDirection::BOTH});
    set.ReplaceRule({"pings", FilterProtocol::ICMP, FilterAction::ACCEPT, FilterDirection::RECEIVED, {8}});
    set.ReplaceRule({"flood", FilterProtocol::ICMP, FilterAction::LIMIT, FilterDirection::RECEIVED, {8}, 2, 10});
    // A rule with a known name replaces the old one: the limit becomes 3 per second, and 2 must be
    // gone.
    set.ReplaceRule({"flood", FilterProtocol::ICMP, FilterAction::LIMIT, FilterDirection::RECEIVED, {8}, 3, 10});
    const std::string text = nftablesText(set);
    EXPECT_LT(placeOf(text, "limit rate over 3/second burst 10 packets drop"), placeOf(text, "icmp type { 8 } accept"));
    EXPECT_LT(placeOf(text, "icmp type { 8 } accept"), placeOf(text, "meta l4proto icmp drop"));
    EXPECT_THAT(text, Not(HasSubstr("over 2/second")));
    EXPECT_TRUE(set.RemoveRuleByName("flood"));
    EXPECT_THAT(nftablesText(set), Not(HasSubstr("limit")));
    EXPECT_THAT(text, Not(HasSubstr("delete"))) << "it would cost the packets that wait for the VPN's hook";
}

TEST(Nftables, OnlyTheServersMayOpenTheSignallingConnection) {
    stackConfiguredTo = IP_MODE_DUAL;
    CFilterRuleSet set;
    EXPECT_THAT(nftablesText(set), Not(HasSubstr("1720")));
    set.signallingPeers = {address("10.1.1.1"), address("10.1.1.2")};
    EXPECT_THAT(nftablesText(set), HasSubstr("tcp dport 1720 ip saddr != { 10.1.1.1, 10.1.1.2 } drop"));
    // With IPv4 servers alone, nobody may connect over IPv6; an IPv6 server then gets its own
    // exception.
    EXPECT_THAT(nftablesText(set), HasSubstr("meta nfproto ipv6 tcp dport 1720 drop"));
    set.signallingPeers.push_back(address("2001:db8::1"));
    EXPECT_THAT(nftablesText(set), HasSubstr("ip6 saddr != { 2001:db8::1 } drop"));
    // The mode is global, so dual mode must not stay on for later tests.
    stackConfiguredTo = IP_MODE_IPV4;
}

}  // namespace
