/*
 * Checks which address texts CDSIPAddress accepts under each IP mode, and the free functions that
 * write, parse and compare addresses. The mode is the global stackConfiguredTo, so the first test
 * sets it through an InMode object before it builds the address for a table row. The other tests
 * do not set the mode.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>

#include "core/net/ipAddress.h"

namespace {

// The destructor sets IP_MODE_IPV4 instead of the mode found at construction, so an inner InMode
// would not give an outer one its mode back.
struct InMode {
    explicit InMode(IpMode mode) { stackConfiguredTo = mode; }
    ~InMode() { stackConfiguredTo = IP_MODE_IPV4; }
};

TEST(CDSIPAddress, HoldsWhatTheIpModeHasAPlaceFor) {
    struct Case {
        IpMode mode;
        const char* given;
        const char* text;
        uint32_t ipv4;
    };
    // An empty text marks a row that must be refused and leave the address empty. In dual mode an
    // IPv4 address is held in its mapped form, yet GetIPv4 still yields the number.
    for (const Case& c : {Case{IP_MODE_IPV4, "192.168.1.5", "192.168.1.5", 0xc0a80105},
                          {IP_MODE_IPV4, "2001:db8::1", "", 0},
                          {IP_MODE_IPV6, "192.168.1.5", "", 0},
                          {IP_MODE_IPV6, "2001:DB8:0::1", "2001:db8::1", 0},
                          {IP_MODE_DUAL, "192.168.1.5", "::ffff:192.168.1.5", 0xc0a80105},
                          {IP_MODE_DUAL, "2001:db8::1", "2001:db8::1", 0},
                          {IP_MODE_DUAL, "phone", "", 0}}) {
        InMode mode(c.mode);
        CDSIPAddress address;
        EXPECT_EQ(address.setIPAddress(c.given), *c.text != 0);
        EXPECT_EQ(address.GetString(), c.text);
        EXPECT_EQ(address.GetIPv4(), c.ipv4);
        EXPECT_EQ(address.IsEmpty(), *c.text == 0);
    }
}

TEST(IPv4Address, IsWrittenOnlyWhereItFits) {
    char text[12] = "";
    EXPECT_EQ(ip_to_dotted(0xc0a80105, text), 11);
    EXPECT_EQ(ip_to_dotted(0xc0a8010a, text), 0);
    EXPECT_STREQ(text, "192.168.1.5");
    EXPECT_EQ(inetAddrOrZero(text), inet_addr(text));
    EXPECT_EQ(inetAddrOrZero("192.168.1.256"), 0u);
}

TEST(IPv6Address, CommonPrefixLength) {
    struct Case {
        const char *a, *b;
        int length;
    };
    // fe80 and febf differ in their second byte, 10000000 against 10111111, which share two bits:
    // 8 + 2 = 10. db8 and db9 differ in the last bit of the first 32, hence 31.
    for (const Case& c : {Case{"fe80::1", "fe80::1", 128},
                          {"8000::", "::", 0},
                          {"fe80::", "febf::", 10},
                          {"2001:db8::", "2001:db9::", 31}})
        EXPECT_EQ(ip6CommonPrefixLength(*parseIPv6(c.a), *parseIPv6(c.b)), c.length) << c.a;
}

}  // namespace
