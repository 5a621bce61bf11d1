// Tests server lists with a real name server, in their own network namespace.
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "manager/data/serverList.h"
#include "manager/data/settingBindings.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/data/storeFixture.h"
#include "tests/support/ownNamespaces.h"
#include "tests/support/soon.h"

namespace {

// Runs dnsmasq as a child process and points the phone's list of name servers at it. Each test
// first moves into its own namespaces, then starts the server, and may stop and restart it to play
// an outage or a changed record.
class ResolveServersTest : public StoreFixture {
protected:
    // The binding outlives the fixture object, so it is undone here. Stopping is harmless if the
    // test has already stopped the server or never started one.
    ~ResolveServersTest() override {
        phoneNameServers.bind(nullptr);
        stopNameServer();
    }

    void startNameServer(const std::string& four = "10.0.0.4") {
        ASSERT_EQ(runProgram({"ip", "link", "set", "lo", "up"}), 0);
        // Without a configuration, upstream servers or a hosts file, the answers depend only on
        // these records. Names under example are never forwarded, so unknown.example is refused at
        // once.
        m_server = startProgram({"dnsmasq", "--no-daemon", "--conf-file=/dev/null", "--no-resolv", "--no-hosts",
                                 "--local=/example/", "--host-record=both.example,10.0.0.1,2001:db8::1",
                                 "--host-record=four.example," + four, "--host-record=six.example,2001:db8::6"});
        phoneNameServers.bind(nameServersInUse);
        speak(IP_MODE_IPV4);
        // The process exists by now but may not listen yet. A failed assertion leaves only this
        // function, which is why the callers wrap it in ASSERT_NO_FATAL_FAILURE.
        ASSERT_TRUE(soon([] { return !resolveName("four.example", AF_INET, 1s).empty(); }))
            << "the name server does not answer";
    }

    void stopNameServer() {
        // With -1, kill() would signal every process that it may reach.
        if (m_server <= 0)
            return;
        kill(m_server, SIGKILL);
        // Reaps the child, so that it is gone before a successor needs the same port.
        waitpid(m_server, nullptr, 0);
        m_server = -1;
    }

    // Also sets the address of the name server.
    static void speak(IpMode mode, uint16_t preferred = 4) {
        CDataMgr& settings = *CDataMgr::getInstance();
        stackConfiguredTo = mode;
        settings.setValue_ushort(eDATA_IPPREF, preferred, SET_BY_APP);
        CServerList& nameServers = *settings.getValue_serverList(eDATA_DNSSRVR);
        nameServers.clear();
        nameServers.setFromString(mode == IP_MODE_IPV6 ? "::1" : "127.0.0.1");
    }

private:
    pid_t m_server = -1;
};

TEST_F(ResolveServersTest, givesEachNameTheAddressThatThePhoneCanUse) {
    if (rerunInOwnNamespaces())
        return;
    ASSERT_NO_FATAL_FAILURE(startNameServer());
    struct {
        IpMode mode;
        uint16_t preferred;
        const char* name;
        const char* ipStr;
        const char* ip6Str;
    } const cases[] = {
        {IP_MODE_IPV4, 6, "both.example", "10.0.0.1", "::ffff:10.0.0.1"},
        {IP_MODE_IPV4, 6, "six.example", "0.0.0.0", "::ffff:0.0.0.0"},
        {IP_MODE_IPV6, 4, "both.example", "", "2001:db8::1"},
        {IP_MODE_IPV6, 4, "four.example", "", "::"},
        {IP_MODE_DUAL, 4, "both.example", "10.0.0.1", "::ffff:10.0.0.1"},
        {IP_MODE_DUAL, 6, "both.example", "", "2001:db8::1"},
        {IP_MODE_DUAL, 6, "four.example", "10.0.0.4", "::ffff:10.0.0.4"},
        {IP_MODE_DUAL, 4, "six.example", "", "2001:db8::6"},
        {IP_MODE_DUAL, 4, "unknown.example", "", ""},
        {IP_MODE_DUAL, 4, "not_a_host.example", "0.0.0.0", ""},
    };
    for (const auto& test : cases) {
        speak(test.mode, test.preferred);
        CServerList servers;
        servers.setFromString("192.0.2.1");
        servers.setFromString(test.name);
        // The result is true even for the names that have no address.
        EXPECT_TRUE(servers.resolveDNS());
        // Positions count from 1, so the name is second, behind a literal address that must stay
        // as it is.
        auto server = servers.getNth(2);
        EXPECT_EQ(server->ipStr, test.ipStr) << test.name << " in mode " << test.mode;
        EXPECT_EQ(server->ip6Str, test.ip6Str) << test.name << " in mode " << test.mode;
        EXPECT_EQ(server->name, test.name);
        EXPECT_EQ(servers.getNth(1)->ipStr, "192.0.2.1");
    }
}

TEST_F(ResolveServersTest, keepsTheAddressesWhileTheNameServerIsAway) {
    if (rerunInOwnNamespaces())
        return;
    ASSERT_NO_FATAL_FAILURE(startNameServer());
    speak(IP_MODE_IPV6);
    CServerList servers;
    servers.setFromString("six.example");
    servers.resolveDNS();
    stopNameServer();
    // ALL asks again for names that already have an address. Without it this call would not put
    // the old address to the test.
    servers.resolveDNS(Deadline::never(), CServerList::Names::ALL);
    EXPECT_EQ(servers.getNth(1)->ip6Str, "2001:db8::6");
}

TEST_F(ResolveServersTest, findsAServerThatHasMoved) {
    if (rerunInOwnNamespaces())
        return;
    ASSERT_NO_FATAL_FAILURE(startNameServer());
    CServerList servers;
    servers.setFromString("four.example");
    servers.resolveDNS();
    stopNameServer();
    ASSERT_NO_FATAL_FAILURE(startNameServer("10.0.0.5"));
    servers.resolveDNS();
    EXPECT_EQ(servers.getNth(1)->ipStr, "10.0.0.4") << "it is asked for only while the server is silent";
    servers.resolveDNS(Deadline::never(), CServerList::Names::ALL);
    EXPECT_EQ(servers.getNth(1)->ipStr, "10.0.0.5");
}

TEST_F(ResolveServersTest, dropsAnAnswerForAServerThatHasLeftTheList) {
    if (rerunInOwnNamespaces())
        return;
    ASSERT_NO_FATAL_FAILURE(startNameServer());
    // Static, so that the lambda below can use it without a capture.
    static CServerList servers;
    servers.setFromString("four.example");
    phoneNameServers.bind([] {  // called after the name was read from the list
        servers.clear();
        servers.setFromString("192.0.2.1");
        return nameServersInUse();
    });
    servers.resolveDNS();
    EXPECT_EQ(servers.getNth(1)->ipStr, "192.0.2.1");
}

// One task keeps emptying and refilling the list while this one resolves its names. Whatever the
// interleaving, a final call without a rival must leave both entries complete.
TEST_F(ResolveServersTest, letsAnotherTaskFillTheListAnewMeanwhile) {
    if (rerunInOwnNamespaces())
        return;
    ASSERT_NO_FATAL_FAILURE(startNameServer());
    constexpr int ROUNDS = 100;
    for (IpMode mode : {IP_MODE_IPV4, IP_MODE_IPV6, IP_MODE_DUAL}) {
        speak(mode);
        CServerList servers;
        std::atomic<bool> done{false};
        std::atomic<int> filled{0};
        int task = taskSpawn("filler", 100, 0, 65536, [&] {
            do {
                servers.clear();
                for (const char* name : {"both.example", "unknown.example"})
                    servers.setFromString(name);
                ++filled;
                usleep(100);
            } while (!done);
            return 0;
        });
        // Goes on until both sides have had at least 100 turns, since either task may be much
        // faster than the other.
        for (int round = 0; round < ROUNDS || filled < ROUNDS; ++round)
            servers.resolveDNS();
        // The task uses local variables by reference, so it has to end before they do.
        done = true;
        taskJoin(task, WAIT_FOREVER);
        servers.resolveDNS();
        ASSERT_EQ(servers.count(), 2);
        // speak() prefers 4 by default, so dual mode gives the IPv4 address in its mapped form.
        EXPECT_EQ(servers.getNth(1)->ip6Str, mode == IP_MODE_IPV6 ? "2001:db8::1" : "::ffff:10.0.0.1");
        EXPECT_TRUE(is_ipv6_unspecified(servers.getNth(2)->ip6Address));
    }
}

}  // namespace
