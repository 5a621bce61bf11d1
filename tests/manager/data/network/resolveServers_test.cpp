// Server lists against a real name server on a port of its own.
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "manager/data/CServerList.h"
#include "platform/network/nameResolver.h"
#include "platform/program.h"
#include "platform/taskLib.h"
#include "tests/manager/data/storeFixture.h"

namespace {

class ResolveServersTest : public StoreFixture {
protected:
    ResolveServersTest() {
        std::string port = std::to_string(20000 + getpid() % 20000);
        m_server =
            startProgram({"dnsmasq", "--keep-in-foreground", "--conf-file=/dev/null", "--pid-file=", "--user=root",
                          "--no-resolv", "--no-hosts", "--local=/example/", "--listen-address=127.0.0.1",
                          "--bind-interfaces", "--port=" + port, "--host-record=both.example,10.0.0.1,2001:db8::1",
                          "--host-record=four.example,10.0.0.4", "--host-record=six.example,2001:db8::6"});
        address() = "127.0.0.1:" + port;
        phoneNameServers.answerWith([] { return NameServers{{address()}, ""}; });
        for (int attempt = 0; attempt < 50 && resolveName("four.example", AF_INET, sysClkRateGet()).empty(); ++attempt)
            usleep(100'000);
    }
    ~ResolveServersTest() override {
        phoneNameServers.answerWith(nullptr);
        kill(m_server, SIGTERM);
        waitpid(m_server, nullptr, 0);
    }

private:
    static std::string& address() {
        static std::string text;
        return text;
    }
    pid_t m_server;
};

TEST_F(ResolveServersTest, givesEachNameTheAddressThatThePhoneCanUse) {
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
        stackConfiguredTo = test.mode;
        CDataMgr::getInstance()->setValue_ushort(eDATA_IPPREF, test.preferred, SET_BY_APP);
        CServerList servers;
        servers.setFromString("192.0.2.1");
        servers.setFromString(test.name);
        EXPECT_TRUE(servers.resolveDNS());
        auto server = servers.getNth(2);
        EXPECT_EQ(server->ipStr, test.ipStr) << test.name << " in mode " << test.mode;
        EXPECT_EQ(server->ip6Str, test.ip6Str) << test.name << " in mode " << test.mode;
        EXPECT_EQ(server->name, test.name);
        EXPECT_EQ(servers.getNth(1)->ipStr, "192.0.2.1");
    }
}

TEST_F(ResolveServersTest, letsOthersFillTheListAnewMeanwhile) {
    CServerList servers;
    std::atomic<bool> done{false};
    std::atomic<int> filled{0};
    int task = taskSpawn("filler", 100, 0, 65536, [&] {
        do {
            servers.clear();
            for (const char* name : {"both.example", "four.example"})
                servers.setFromString(name);
            filled.fetch_add(1);
        } while (!done);
        return 0;
    });
    while (filled < 1000)
        servers.resolveDNS();
    done = true;
    taskJoin(task, WAIT_FOREVER);
    servers.resolveDNS();
    ASSERT_EQ(servers.count(), 2);
    EXPECT_EQ(servers.getNth(1)->ipStr, "10.0.0.1");
    EXPECT_EQ(servers.getNth(2)->ipStr, "10.0.0.4");
}

}  // namespace
