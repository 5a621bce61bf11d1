#include "platform/network/interface.h"

#include <gtest/gtest.h>
#include <sched.h>
#include <sys/socket.h>

#include <cstdlib>

namespace {

// Runs in its own network namespace.
class OwnMachine : public testing::Test {
protected:
    void SetUp() override {
        setenv("PHONE_HOST", "board", 1);
        if (unshare(CLONE_NEWNET) != 0 && unshare(CLONE_NEWUSER | CLONE_NEWNET) != 0)
            GTEST_SKIP() << "this user may not make a network namespace";
        setNetworkInterfaceName("lo");
        setPhoneIPaddr("lo", 0x7f000001, 0xff000000);  // the kernel sets it anyway when "lo" comes up
    }
};

using Address = std::array<uint8_t, 16>;

bool has(int family, const Address& address, const Address& netmask) {
    for (const InterfaceAddress& own : interfaceAddresses("lo"))
        if (own.family == family && own.address == address && own.netmask == netmask)
            return true;
    return false;
}

TEST_F(OwnMachine, GetsAndLosesItsAddresses) {
    const Address ipv4{10, 1, 2, 3}, netmask{255, 255, 0, 0};
    EXPECT_EQ(setPhoneIPaddr("lo", 0x0a010203, 0xffff0000), 1);
    EXPECT_TRUE(has(AF_INET, ipv4, netmask));
    EXPECT_EQ(deleteIPv4Address("lo"), 1);
    EXPECT_FALSE(has(AF_INET, ipv4, netmask));
    EXPECT_EQ(setPhoneIPaddr("none0", 0x0a010203, 0xffff0000), 0);

    const Address ipv6{0x20, 1, 0xd, 0xb8, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 7};
    const Address prefix{255, 255, 255, 255, 255, 255, 255, 255};
    EXPECT_EQ(addInterfaceIPv6("2001:db8::7"), 0);
    EXPECT_TRUE(has(AF_INET6, ipv6, prefix));
    EXPECT_EQ(removeInterfaceIPv6("2001:db8::7"), 0);
    EXPECT_FALSE(has(AF_INET6, ipv6, prefix));
    EXPECT_EQ(removeInterfaceIPv6("2001:db8::7; reboot"), -1);
}

}  // namespace
