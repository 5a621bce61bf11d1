/*
 * Checks four independent pieces of network code: netmask validation, taking the host out of a
 * URL, the proxy exception list, and the leaky bucket rate limiter. They are mostly table driven,
 * with a row giving an input and its expected result. The exception list is the one piece that
 * reads global state, through a binding which its test must undo. The limiter's state carries over
 * from step to step, so the order of its steps matters.
 */
#include <gtest/gtest.h>

#include "core/net/ipAddress.h"
#include "core/net/netmask.h"
#include "core/net/rateLimiterElementLeakyBucket.h"
#include "core/net/url.h"

namespace {

TEST(Netmask, RefusesMasksWithHolesAndAddressesOfTheNetworkItself) {
    const auto ipv4 = [](const char* text) { return *parseIPv4(text); };
    for (const char* good : {"255.255.255.0", "0.0.0.0", "255.255.255.255", "128.0.0.0"})
        EXPECT_EQ(netmaskCheck(ipv4(good)), 0) << good;
    for (const char* bad : {"255.255.254.1", "255.0.255.0", "0.0.0.255"})
        EXPECT_EQ(netmaskCheck(ipv4(bad)), -1) << bad;

    const uint32_t mask = ipv4("255.255.255.0");
    // 1 means the address is usable. With this mask a last byte of 0 names the network and 255 is
    // its broadcast address, so both give 0. The address 0 is accepted although its host bits are
    // zero too.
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
    // A port counts only directly after the host, so ":80" within a path is ignored, and a number
    // too large for a port gives 0. What stands before "@" is not the host, but an "@" in the path
    // has no such meaning. A "?" ends the host as a slash does.
    for (const Case& c : {Case{"https://[2001:db8::1]:8443/a:b", 0, "2001:db8::1", 8443, true},
                          {"http://[2001:db8::1]", 0, "2001:db8::1", 0, false},
                          {"http://www.example.test/a:80", 0, "www.example.test", 0, false},
                          {"http://www.example.test:8080", 0, "www.example.test", 8080, false},
                          {"http://www.example.test:99999999999", 0, "www.example.test", 0, false},
                          {"http://other.test?.example.test", 0, "other.test", 0, false},
                          {"http://example.test:1@other.test:81/a@b", 0, "other.test", 81, false},
                          {"http://[2001:db8::1", 0, "2001:db8::1", 0, false},
                          {"ftp://www.example.test", -1, "", 0, false}}) {
        // A new object for each row shows that a refused URL leaves the host empty, the port 0 and
        // secure false.
        UrlHost host;
        EXPECT_EQ(UTWEB_GetHostFromUrl(c.url, host), c.result) << c.url;
        EXPECT_EQ(host.host, c.host) << c.url;
        EXPECT_EQ(host.port, c.port) << c.url;
        EXPECT_EQ(host.secure, c.secure) << c.url;
    }
}

TEST(Url, AnExceptionByAddressAdmitsNoOtherHost) {
    proxyExceptions.bind([] {
        return std::vector<ProxyException>{{"10.0.0.1", "", ""}, {"0.0.0.0", "", "example.test"}};
    });
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://10.0.0.1/"), 1);
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://www.example.test/"), 1);
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://10.0.0.2/"), 0);
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("http://example.test.org/"), 0);
    // The address is listed, but the https form of the URL is not admitted.
    EXPECT_EQ(UTWEB_IsUrlInWMLExceptList("https://10.0.0.1/"), 0);
    // The binding is global and would otherwise outlast this test.
    proxyExceptions.bind(nullptr);
}

TEST(LeakyBucket, RefusesABurstAndDrains) {
    using Bucket = RateLimiterElementLeakyBucket;
    // Times are passed in, so the test needs no waiting and gives the same result at any speed.
    const Bucket::Clock::time_point start{};
    const auto at = [&](int milliseconds) { return start + std::chrono::milliseconds(milliseconds); };
    Bucket bucket(2, 1, start);  // an event drains every half second
    struct Step {
        int milliseconds;
        Bucket::Answer answer;
    };
    // The bucket holds two events. At 400 ms nothing has drained yet, at 500 ms one place is free,
    // and at 900 ms the next half second is not over. By 5000 ms it is empty but has saved up no
    // more than its two places, so the third event is refused. REFUSED_AGAIN marks a refusal that
    // follows another.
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

}  // namespace
