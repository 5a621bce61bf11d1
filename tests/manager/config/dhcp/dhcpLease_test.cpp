#include "manager/config/dhcp/dhcpLease.h"

#include <gtest/gtest.h>

#include "manager/config/dhcp/dhcpV6Lease.h"

namespace {

constexpr int SITE_OPTION = 242;

DhcpValues with(DhcpValues changes) {
    changes.merge(DhcpValues{{"ip", "10.5.0.17"}, {"subnet", "255.255.255.0"}, {"serverid", "10.5.0.1"}});
    return changes;
}

TEST(DhcpLease, needsAnAddressThatAPhoneCanHave) {
    struct {
        const char *ip, *subnet;
        uint32_t netmask;  // 0 if there is no lease
    } const cases[] = {
        {"10.5.0.17", "255.255.255.0", 0xffffff00},
        {"10.5.0.17", "", 0xff000000},
        {"172.16.0.17", "255.0.255.0", 0xffff0000},
        {"192.168.1.17", "0.0.0.0", 0xffffff00},
        {"10.5.0.255", "255.255.255.0", 0},
        {"10.5.0.0", "255.255.255.0", 0},
        {"0.0.0.0", "255.255.255.0", 0},
        {"127.0.0.5", "255.0.0.0", 0},
        {"224.0.0.5", "255.255.255.0", 0},
        {"10.5.0.1 7", "255.255.255.0", 0},
        {"", "", 0},
    };
    for (const auto& [ip, subnet, netmask] : cases) {
        const auto lease = readDhcpLease({{"ip", ip}, {"subnet", subnet}}, SITE_OPTION);
        ASSERT_EQ(lease.has_value(), netmask != 0) << ip << " " << subnet;
        if (lease) {
            EXPECT_EQ(lease->network.netmask, netmask) << ip << " " << subnet;
        }
    }
    EXPECT_FALSE(readDhcpLease({}, SITE_OPTION));
}

// Any device on the network may send these texts.
TEST(DhcpLease, keepsOnlyWhatCanDoNoHarm) {
    const auto domainOf = [](const std::string& text) {
        return readDhcpLease(with({{"domain", text}}), SITE_OPTION)->network.domain;
    };
    EXPECT_EQ(domainOf("office-1.example"), "office-1.example");
    for (const char* text : {"office.example\nnameserver 10.6.6.6", "$(reboot)", "a b", "a/../b", "\xc3\xa4.example"})
        EXPECT_EQ(domainOf(text), "") << text;
    EXPECT_EQ(domainOf(std::string(300, 'a')), "");

    const auto servers = readDhcpLease(with({{"dns", "10.5.0.1 ;id 300.1.1.1 0.0.0.0  10.5.0.2"}}), SITE_OPTION);
    EXPECT_EQ(servers->network.nameServers, (std::vector<std::string>{"10.5.0.1", "10.5.0.2"}));

    const auto siteOptionOf = [](const std::string& digits) {
        return readDhcpLease(with({{"opt242", digits}}), SITE_OPTION)->network.siteOption;
    };
    EXPECT_EQ(siteOptionOf("4c32513d3100"), "L2Q=1");
    EXPECT_EQ(siteOptionOf("4c32513d310"), "L2Q=1");
    EXPECT_EQ(siteOptionOf("4c3zz1"), "L");
    EXPECT_EQ(siteOptionOf("4c0a1b32"), "L2");
    EXPECT_EQ(siteOptionOf("MCIPADD=1"), "");
    EXPECT_EQ(siteOptionOf(std::string(10000, '4')).size(), 1024u);
}

TEST(DhcpLease, isRenewedBeforeItEndsWhateverTheServerSays) {
    struct {
        const char *lease, *renew, *rebind;
        std::array<int64_t, 3> times;
    } const cases[] = {
        {"800", "00000064", "000000c8", {100, 200, 800}},
        {"800", "", "", {400, 700, 800}},
        {"800", "ffffffff", "0001", {400, 700, 800}},
        {"800", "", "00000064", {100, 100, 800}},
        {"4294967295", "", "", {2147483647, 3758096383, 4294967295}},
        {"-1", "", "", {0, 0, 0}},
    };
    for (const auto& [lease, renew, rebind, expected] : cases) {
        const LeaseTimes times =
            readDhcpLease(with({{"lease", lease}, {"opt58", renew}, {"opt59", rebind}}), SITE_OPTION)->times;
        EXPECT_EQ((std::array{times.renew.count(), times.rebind.count(), times.lease.count()}), expected) << lease;
    }
}

TEST(DhcpV6Lease, keepsOnlyWhatCanDoNoHarm) {
    const DhcpV6Lease lease = readDhcpV6Lease({{"new_ip6_address", "ff02::1"},
                                               {"new_dhcp6_name_servers", ":: 2001:db8::53 ;id"},
                                               {"new_dhcp6_domain_search", "a\nb. example."}},
                                              SITE_OPTION);
    EXPECT_EQ(lease.address, "");
    EXPECT_EQ(lease.nameServers, std::vector<std::string>{"2001:db8::53"});
    EXPECT_EQ(lease.domain, "");

    const std::pair<const char*, const char*> vendorOptions[] = {
        {"0:0:7e:d9:0:1:0:1:58:0:f2:0:3:41:3d:31", "A=1"},
        {"0:0:7e:d9:0:f2:0:4:41:3d:31", ""},
        {"0:0:7e:d9:0:1:ff:ff:0:f2:0:1:41", ""},
        {"0:0:7e:d9:0:f2:0:3:41:zz:31", ""},
        {"0:0:7e:d9:0:f2:0", ""},
        {"0:0", ""},
    };
    for (const auto& [bytes, text] : vendorOptions)
        EXPECT_EQ(readDhcpV6Lease({{"new_dhcp6_vendor_bytes", bytes}}, SITE_OPTION).vendorOption, text) << bytes;
}

}  // namespace
