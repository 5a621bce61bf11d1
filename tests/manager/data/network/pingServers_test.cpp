#include "manager/data/CServerList.h"
#include "tests/manager/data/storeFixture.h"

namespace {

using PingServersTest = StoreFixture;

// Two addresses of the loopback interface answer each other on every machine.
TEST_F(PingServersTest, findsTheNextServerThatAnswers) {
    CServerList servers;
    for (const char* server : {"127.0.0.1", "name.example", "127.0.0.2"})
        servers.setFromString(server);
    servers.setInUseByIPv4(0x7F000001);
    EXPECT_EQ(servers.findReachable(), 0x7F000002u);
    EXPECT_EQ(servers.getInUseAddrText(), "127.0.0.2");
    EXPECT_EQ(servers.findReachable(), 0x7F000001u);
}

}  // namespace
