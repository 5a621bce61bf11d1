/*
 * Plays the log server with a UDP socket on the local syslog port, then checks the threshold and
 * the exact line that arrives.
 */
#include "manager/maint/logServer.h"

#include <gtest/gtest.h>

#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "platform/network/link.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/ownNamespaces.h"
#include "tests/support/temporaryRoot.h"

namespace {

TEST(LogServer, GetsTheReportsBelowItsLevel) {
    if (rerunInOwnNamespaces())  // there the server's port is free and may be bound
        return;
    setenv("PHONE_HOST", "board", 1);
    ASSERT_TRUE(startInterface("lo"));
    const Descriptor server = openSocket(AF_INET, SOCK_DGRAM);
    ASSERT_EQ(bindSocket(server.get(), *SocketAddress::of("127.0.0.1", 514)), 0);

    const TemporaryRoot root;
    setPhoneRoot(root.path());
    setSetting<eDATA_NVLOGSTAT>(4);
    // Level 4 is already set, but without a server nothing needs to be sent, so the threshold is
    // 0.
    EXPECT_EQ(LogServer::threshold(), 0) << "without a server";
    for (const char* entry : {"unresolved.test", "127.0.0.1"})
        setting<eDATA_LOGSRVR>().setFromString(entry);
    setSettingFromText(eDATA_IPADD, "10.0.0.5");
    setSetting<eDATA_NVPHONEXT>("3001");
    EXPECT_EQ(LogServer::threshold(), 4);

    LogServer logServer;
    // A level must be below the threshold, and 4 is not below 4. If this report were sent, it
    // would be received first and the comparison would fail.
    logServer.send({.level = 4, .task = "tPhone", .text = "too slight"});
    logServer.send({.level = 3, .task = "tPhone", .text = "x"});
    ASSERT_EQ(waitReadable(server.get(), 10s), 1);
    // Filled with zeros and read with one byte to spare, so the datagram ends as a C string.
    char line[1024] = "";
    recv(server.get(), line, sizeof line - 1, 0);
    // The syslog priority is facility * 8 + level: 21 * 8 + 3 = 171.
    EXPECT_STREQ(line, "<171>10.0.0.5 3001 tPhone: x");
}

}  // namespace
