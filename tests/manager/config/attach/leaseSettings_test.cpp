#include "manager/config/attach/leaseSettings.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/attach/tunnelAddress.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/data/settingBindings.h"
#include "manager/data/store/settingText.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

using testing::ElementsAre;

class LeaseSettings : public testing::Test {
protected:
    LeaseSettings() {
        setPhoneRoot(m_root.path());
        settings().reset(0);
    }
    static CDataMgr& settings() { return *CDataMgr::getInstance(); }

private:
    TemporaryRoot m_root;
};

TEST_F(LeaseSettings, TheGuestTakesTheAddressOfTheMachine) {
    ASSERT_TRUE(attachToNetwork());
    EXPECT_TRUE(isAttached());
    EXPECT_EQ(settingAsText(eDATA_IPADD), "127.0.0.1");
    EXPECT_EQ(settingAsText(eDATA_NETMASK), "255.0.0.0");
    EXPECT_THAT(nameServersInUse().addresses, testing::IsEmpty());
    EXPECT_EQ(dhcpInformSend("127.0.0.1"), -1);
    dhcpReleaseReset();
    EXPECT_FALSE(isAttached());
}

TEST_F(LeaseSettings, WhatTheNetworkDoesNotSayAnewStaysAsItIsSet) {
    NetLease first{.address = 0x0a000002,
                   .nameServers = {"10.0.0.3", "10.0.0.4"},
                   .domain = "example.com",
                   .siteOption = "VLANTEST=30"};
    storeLease(first, {});
    EXPECT_EQ(setting<eDATA_VLANTEST>(), 30);
    setSetting<eDATA_VLANTEST>(40, SET_BY_SETTINGS_FILE);

    storeLease({.address = 0x0a000005, .siteOption = first.siteOption}, first);
    EXPECT_EQ(settingAsText(eDATA_IPADD), "10.0.0.5");
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("10.0.0.3", "10.0.0.4"));
    EXPECT_EQ(nameServersInUse().domain, "example.com");
    EXPECT_EQ(setting<eDATA_VLANTEST>(), 40);
}

TEST_F(LeaseSettings, AnOutageLeavesAloneWhatWasSetSinceTheLease) {
    const NetLease lease{.address = 0x0a000002, .domain = "example.com", .siteOption = "VLANTEST=30"};
    NetLease lastKnown = storeLease(lease, {});
    setSetting<eDATA_VLANTEST>(40, SET_BY_SETTINGS_FILE);
    setSetting<eDATA_DOMAIN>("example.org", SET_BY_SETTINGS_FILE);

    lastKnown = storeLease({}, lastKnown);
    EXPECT_EQ(settingAsText(eDATA_IPADD), "0.0.0.0");
    storeLease(lease, lastKnown);
    EXPECT_EQ(settingAsText(eDATA_IPADD), "10.0.0.2");
    EXPECT_EQ(setting<eDATA_VLANTEST>(), 40);
    EXPECT_EQ(nameServersInUse().domain, "example.org");
}

TEST_F(LeaseSettings, ATunnelsNameServersStayUntilItIsTakenDown) {
    const NetLease first{.address = 0x0a000002, .nameServers = {"10.0.0.3"}, .domain = "example.com"};
    const NetLease renewed{.address = 0x0a000002, .nameServers = {"10.0.0.4"}, .domain = "example.org"};
    storeLease(first, {});
    ASSERT_TRUE(useTunnelAddress({.nameServers = {0xc0a83202}, .domain = "inside"}));
    storeLease(renewed, first);
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("192.168.50.2"));
    EXPECT_EQ(nameServersInUse().domain, "inside");
    removeTunnelAddress();
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("10.0.0.4"));
    EXPECT_EQ(nameServersInUse().domain, "example.org");
}

TEST_F(LeaseSettings, ATunnelWithoutNameServersFollowsTheLeaseButNotAgainstAScript) {
    const NetLease first{.address = 0x0a000002, .nameServers = {"10.0.0.3"}, .domain = "example.com"};
    const NetLease renewed{.address = 0x0a000002, .nameServers = {"10.0.0.4"}, .domain = "example.org"};
    storeLease(first, {});
    ASSERT_TRUE(useTunnelAddress({}));
    setSetting<eDATA_DOMAIN>("office", SET_BY_SETTINGS_FILE);
    storeLease(renewed, first);
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("10.0.0.4"));
    EXPECT_EQ(nameServersInUse().domain, "office");
    removeTunnelAddress();
    EXPECT_EQ(nameServersInUse().domain, "example.org");
    storeLease(first, renewed);
    ASSERT_TRUE(useTunnelAddress({}));
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("10.0.0.3")) << "no script has named 10.0.0.4";
    EXPECT_EQ(nameServersInUse().domain, "office");
    removeTunnelAddress();
}

TEST_F(LeaseSettings, WhatAScriptSaysInATunnelHoldsInTheNextOne) {
    const TunnelAddress tunnel{.nameServers = {0xc0a83202}, .domain = "inside"};
    storeLease({.address = 0x0a000002, .nameServers = {"10.0.0.3"}, .domain = "example.com"}, {});
    ASSERT_TRUE(useTunnelAddress(tunnel));
    setSetting<eDATA_DOMAIN>("office", SET_BY_SETTINGS_FILE);
    removeTunnelAddress();
    EXPECT_EQ(nameServersInUse().domain, "example.com");
    ASSERT_TRUE(useTunnelAddress(tunnel));
    EXPECT_EQ(nameServersInUse().domain, "office");
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("192.168.50.2"));
    setting<eDATA_DNSSRVR>() = parseServerList("192.168.50.3");
    removeTunnelAddress();
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("10.0.0.3"));
    ASSERT_TRUE(useTunnelAddress(tunnel));
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("192.168.50.3"));

    setting<eDATA_DNSSRVR>() = parseServerList("192.168.50.2");  // the same address that the gateway assigns
    setSetting<eDATA_DOMAIN>("inside", SET_BY_SETTINGS_FILE);
    removeTunnelAddress();
    ASSERT_TRUE(useTunnelAddress(tunnel));
    EXPECT_EQ(nameServersInUse().domain, "inside");
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("192.168.50.2"));
    removeTunnelAddress();
}

}  // namespace
