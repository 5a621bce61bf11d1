#include "platform/host/restart.h"

#include <gtest/gtest.h>

#include "platform/files/phonePath.h"
#include "platform/network/localSocket.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

int32_t nextNumber(const Descriptor& daemon) {
    int32_t words[2] = {};
    waitReadable(daemon.get(), 10s);
    return recv(daemon.get(), words, sizeof words, MSG_DONTWAIT) == sizeof words[0] ? words[0] : -1;
}

TEST(Restart, IsLeftToAWatchdogDaemonThatListens) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    EXPECT_EQ(watchdog_send_message(WATCHDOG_DHCP_STOPS), -1);

    std::filesystem::create_directory(root.path() / "run");
    const Descriptor daemon = openLocalServer(root.path() / "run/watchdog_socket", SOCK_DGRAM);
    EXPECT_EQ(watchdog_send_message(WATCHDOG_DHCP_STOPS), 0);
    EXPECT_EQ(nextNumber(daemon), 208);

    const int task = taskSpawn("tReboot", 100, 0, 0, [] { return restartMachine(), 0; });
    EXPECT_EQ(nextNumber(daemon), 177);
    EXPECT_EQ(taskJoin(task, 250ms), -1) << "it waits for the end of the machine";
}

}  // namespace
