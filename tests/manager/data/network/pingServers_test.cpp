/*
 * Checks that the search for a reachable server starts behind the one in use, skips those that
 * cannot answer and wraps around at the end.
 */
#include "manager/data/serverList.h"
#include "tests/manager/data/storeFixture.h"
#include "tests/support/ownNamespaces.h"

namespace {

using PingServersTest = StoreFixture;

TEST_F(PingServersTest, findsTheNextServerThatAnswers) {
    if (rerunInOwnNamespaces())
        return;
    // The loopback interface of a new network namespace is down at first.
    ASSERT_EQ(runProgram({"ip", "link", "set", "lo", "up"}), 0);
    ASSERT_EQ(runProgram({"ip", "route", "add", "192.0.2.0/24", "dev", "lo"}), 0);  // no host answers there

    CServerList servers;
    for (const char* server : {"127.0.0.1", "name.example", "192.0.2.1", "127.0.0.2"})
        servers.setFromString(server);
    servers.setInUseByIPv4(0x7F000001);
    EXPECT_EQ(servers.findReachable(), 0x7F000002u);
    EXPECT_EQ(servers.getInUseAddrText(), "127.0.0.2");
    EXPECT_EQ(servers.findReachable(), 0x7F000001u);
}

}  // namespace
