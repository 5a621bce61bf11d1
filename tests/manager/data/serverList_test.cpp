/*
 * Checks the list of servers that the phone can contact: how text becomes an entry, which entry is
 * in use, how the list is walked, and how it is filled from saved settings. An entry carries an
 * IPv4 address, an IPv6 address and a name side by side, and the lookups by each of them must
 * agree on the same entry.
 */
#include "manager/data/serverList.h"

#include "tests/manager/data/storeFixture.h"

namespace {

using CServerListTest = StoreFixture;

TEST_F(CServerListTest, takesAddressesAndNames) {
    struct {
        const char* text;
        uint32_t ip;
        const char* ipStr;
        const char* name;
        const char* ip6Str;
    } const cases[] = {
        {"", 0, "0.0.0.0", "", "::ffff:0.0.0.0"},
        {"10.1.2.3", 0x0A010203, "10.1.2.3", "", "::ffff:10.1.2.3"},
        {"010.001.002.010", 0x0A01020A, "10.1.2.10", "", "::ffff:10.1.2.10"},
        {"2001:db8::1", 0, "0.0.0.0", "", "2001:db8::1"},
        {"::ffff:10.1.2.4", 0x0A010204, "10.1.2.4", "", "::ffff:10.1.2.4"},
        {"call.example", 0, "0.0.0.0", "call.example", ""},
        {"10.1.2.300", 0, "0.0.0.0", "10.1.2.300", ""},
    };
    CServerList servers;
    for (const auto& test : cases) {
        ASSERT_TRUE(servers.setFromString(test.text));
        // Each entry is appended, so the newest one is at position count().
        auto server = servers.getNth(servers.count());
        EXPECT_EQ(server->ip, test.ip) << test.text;
        EXPECT_EQ(server->ipStr, test.ipStr) << test.text;
        EXPECT_EQ(server->name, test.name) << test.text;
        EXPECT_EQ(server->ip6Str, test.ip6Str) << test.text;
    }
    EXPECT_EQ(servers.getDisplayText(), "0.0.0.0,10.1.2.3,10.1.2.10,2001:db8::1,10.1.2.4,call.example,10.1.2.300");
    EXPECT_EQ(servers.getNth(0), nullptr);
    EXPECT_EQ(servers.getNth(servers.count() + 1), nullptr);
}

TEST_F(CServerListTest, remembersTheServerInUse) {
    CServerList servers;
    servers.setFromString("10.0.0.1");
    servers.addServer(0x0A000002, "second");
    servers.setFromString("2001:db8::3");
    EXPECT_EQ(servers.getInUse(), 0u);
    EXPECT_FALSE(servers.setInUseByIPv4(0x0A000009));
    EXPECT_TRUE(servers.setInUseByIPv4(0x0A000002));
    EXPECT_EQ(servers.getInUseName(), "second");
    EXPECT_EQ(servers.findNameByIPv4(0x0200000A), "second") << "asked in network order";
    EXPECT_TRUE(servers.setInUseByIPv6(*parseIPv6("2001:db8::3")));
    EXPECT_EQ(servers.getInUseIPv6Text(), "2001:db8::3");
    // The third server has no IPv4 address, but an unspecified address must not match it for that
    // reason.
    EXPECT_FALSE(servers.setInUseByIPv6(*parseIPv6("::ffff:0.0.0.0")));

    CServerList copy = servers;
    EXPECT_TRUE(copy.containsIPv6(*parseIPv6("2001:db8::3"))) << "servers without an IPv4 address are copied too";
    EXPECT_EQ(copy.getInUse(), 0u);
    auto held = servers.getNth(2);
    servers.clear();
    EXPECT_EQ(held->name, "second") << "who holds an entry may go on reading it";
    EXPECT_EQ(servers.getInUse(), 0u);
}

TEST_F(CServerListTest, goesThroughTheServersOnceUntilRewound) {
    CServerList servers;
    servers.addIPv4(1);
    servers.addIPv4(2);
    EXPECT_EQ(servers.nextIPv4(), 1u);
    EXPECT_EQ(servers.nextAddrText(), "0.0.0.2");
    EXPECT_EQ(servers.nextIPv4(), 0u);
    servers.addIPv4(3);
    // Having reached the end is not final: a server added later is still handed out, without a
    // rewind.
    EXPECT_EQ(servers.nextIPv4(), 3u);
    servers.rewind();
    EXPECT_EQ(servers.nextIPv4(), 1u);
}

TEST_F(CServerListTest, loadsSavedGatekeepersOnce) {
    CDataMgr& settings = *CDataMgr::getInstance();
    settings.setValue_str(eDATA_NVRASGKLIST1, "10.0.0.1,gate.example,2001:db8::1", SET_BY_APP);
    settings.setValue_str(eDATA_NVRASGKLIST2, "10.0.0.2", SET_BY_APP);
    // List 3 stays unset, and the list behind this gap is not expected in the result.
    settings.setValue_str(eDATA_NVRASGKLIST4, "10.0.0.4", SET_BY_APP);
    CServerList servers;
    servers.loadGatekeeperLists();
    // The second call must not add the same servers again.
    servers.loadGatekeeperLists();
    EXPECT_EQ(servers.getDisplayText(), "10.0.0.1,gate.example,2001:db8::1,10.0.0.2");
}

}  // namespace
