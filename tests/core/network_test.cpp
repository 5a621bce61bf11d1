#include <gtest/gtest.h>
#include <netinet/in.h>

#include "core/net/ipAddress.h"
#include "core/net/phoneAddresses.h"
#include "core/net/rateLimiterElementLeakyBucket.h"
#include "core/net/socketQoS.h"
#include "core/net/udpSocket.h"
#include "core/net/url.h"
#include "platform/network/interface.h"
#include "platform/network/socket.h"

namespace {

TEST(PhoneAddresses, RefusesMasksWithHolesAndAddressesOfTheNetworkItself) {
    const auto ipv4 = [](const char* text) { return *parseIPv4(text); };
    for (const char* good : {"255.255.255.0", "0.0.0.0", "255.255.255.255", "128.0.0.0"})
        EXPECT_EQ(netmaskCheck(ipv4(good)), 0) << good;
    for (const char* bad : {"255.255.254.1", "255.0.255.0", "0.0.0.255"})
        EXPECT_EQ(netmaskCheck(ipv4(bad)), -1) << bad;

    const uint32_t mask = ipv4("255.255.255.0");
    EXPECT_EQ(flagsPartialMask(ipv4("192.168.1.7"), mask), 1);
    EXPECT_EQ(flagsPartialMask(0, mask), 1);
    EXPECT_EQ(flagsPartialMask(ipv4("192.168.1.0"), mask), 0);
    EXPECT_EQ(flagsPartialMask(ipv4("192.168.1.255"), mask), 0);
}

TEST(Url, GivesItsHost) {
    struct Case {
        const char* url;
        int result;
        const char* host;
        int port;
        bool secure;
    };
    for (const Case& c : {Case{"https://[2001:db8::1]:8443/a:b", 0, "2001:db8::1", 8443, true},
                          {"http://[2001:db8::1]", 0, "2001:db8::1", 0, false},
                          {"http://www.example.test/a:80", 0, "www.example.test", 0, false},
                          {"http://www.example.test:8080", 0, "www.example.test", 8080, false},
                          {"http://www.example.test:99999999999", 0, "www.example.test", 0, false},
                          {"http://other.test?.example.test", 0, "other.test", 0, false},
                          {"http://example.test:1@other.test:81/a@b", 0, "other.test", 81, false},
                          {"http://[2001:db8::1", 0, "2001:db8::1", 0, false},
                          {"ftp://www.example.test", -1, "", 0, false}}) {
        UrlHost host;
        EXPECT_EQ(UTWEB_GetHostFromUrl(c.url, host), c.result) << c.url;
        EXPECT_EQ(host.host, c.host) << c.url;
        EXPECT_EQ(host.port, c.port) << c.url;
        EXPECT_EQ(host.secure, c.secure) << c.url;
    }
}

TEST(Url, AnExceptionByAddressAdmitsNoOtherHost) {
    proxyExceptions.answerWith([] {
        return std::vector<ProxyException>{{"10.0.0.1", "", ""}, {"0.0.0.0", "", "example.test"}};
    });
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://10.0.0.1/"), 1);
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://www.example.test/"), 1);
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://10.0.0.2/"), 0);
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://example.test.org/"), 0);
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("https://10.0.0.1/"), 0);
    proxyExceptions.answerWith(nullptr);
}

TEST(LeakyBucket, RefusesABurstAndDrains) {
    using Bucket = RateLimiterElementLeakyBucket;
    const Bucket::Clock::time_point start{};
    const auto at = [&](int milliseconds) { return start + std::chrono::milliseconds(milliseconds); };
    Bucket bucket(2, 1, start);  // an event drains every half second
    struct Step {
        int milliseconds;
        Bucket::Answer answer;
    };
    for (const Step& step : {Step{0, Bucket::ACCEPTED},
                             {0, Bucket::ACCEPTED},
                             {0, Bucket::REFUSED},
                             {400, Bucket::REFUSED_AGAIN},
                             {500, Bucket::ACCEPTED},
                             {900, Bucket::REFUSED},
                             {5000, Bucket::ACCEPTED},
                             {5000, Bucket::ACCEPTED},
                             {5000, Bucket::REFUSED}})
        EXPECT_EQ(bucket.allow(at(step.milliseconds)), step.answer) << step.milliseconds;
    EXPECT_EQ(Bucket().allow(), Bucket::NOT_CONFIGURED);
}

int option(int socket, int level, int name) {
    int value = -1;
    socklen_t size = sizeof value;
    getsockopt(socket, level, name, &value, &size);
    return value;
}

int portOf(const CUDPSocket& socket) {
    SocketAddress address;
    socklen_t size = SocketAddress::capacity();
    getsockname(socket.descriptor(), address.data(), &size);
    return address.port();
}

TEST(AudioSocket, GetsItsPriorityOnATaggedVlanOnly) {
    const auto priorityOn = [](const char* interface, bool (*tagged)()) {
        setNetworkInterfaceName(interface);
        framesAreTagged.answerWith(tagged);
        CUDPSocket socket;
        socket.Create();
        return option(socket.descriptor(), SOL_SOCKET, SO_PRIORITY);
    };
    EXPECT_EQ(priorityOn("lo.5", [] { return true; }), 6);
    EXPECT_NE(priorityOn("lo.5", [] { return false; }), 6);
    EXPECT_NE(priorityOn("lo", [] { return true; }), 6);
    framesAreTagged.answerWith(nullptr);
}

TEST(AudioSocket, IsMarkedAndTalksToItsPeer) {
    for (const IpMode mode : {IP_MODE_IPV4, IP_MODE_DUAL}) {
        stackConfiguredTo = mode;
        CUDPSocket a, b;
        ASSERT_NE(a.Create("127.0.0.1", 0), -1);
        ASSERT_NE(b.Create("127.0.0.1", 0), -1);
        EXPECT_EQ(option(a.descriptor(), IPPROTO_IP, IP_TOS), 46 << 2);
        if (mode == IP_MODE_DUAL) {
            EXPECT_EQ(option(a.descriptor(), IPPROTO_IPV6, IPV6_TCLASS), 46 << 2);
        }

        char text[8];
        EXPECT_EQ(a.Send("early", 5), -1);
        EXPECT_EQ(a.Connect("127.0.0.1", portOf(b)), 1);
        EXPECT_EQ(b.Connect("127.0.0.1", portOf(a)), 1);
        EXPECT_EQ(a.Send("hello", 5), 5);
        EXPECT_EQ(b.Receive(text, sizeof text), 5);
        b.SetRecvTimeout(0, 20000);
        EXPECT_EQ(b.Receive(text, sizeof text), -1);
        EXPECT_EQ(b.SetBlocking(false), 1);
        EXPECT_EQ(b.Receive(text, sizeof text), 0);
        EXPECT_EQ(a.Connect(nullptr, portOf(b)), -1);
    }
    stackConfiguredTo = IP_MODE_IPV4;
}

}  // namespace
