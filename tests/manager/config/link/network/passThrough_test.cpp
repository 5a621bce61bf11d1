// When the computer behind the phone is disconnected, the phone logs it off from the network.
#include "manager/config/link/dot1x/passThrough.h"

#include <sys/socket.h>

#include "manager/config/link/linkMonitor.h"
#include "manager/data/setting.h"
#include "platform/network/link.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/phoneNetwork.h"
#include "tests/support/switchWithCables.h"

namespace {

TEST_F(PhoneNetwork, logsOffTheComputerThatHasGone) {
    // A cable with both ends in this namespace.
    ASSERT_EQ(runProgram({"ip", "link", "delete", "eth0"}), 0);
    ASSERT_EQ(runProgram({"ip", "link", "add", "eth0", "up", "type", "veth", "peer", "name", "far"}), 0);
    ASSERT_TRUE(startInterface("far") && soon([] { return linkState("eth0").up && linkState("far").up; }));
    const Descriptor network = openLinkSocket("far", EtherType::Eapol, {0x01, 0x80, 0xc2, 0x00, 0x00, 0x03});

    static int timesGone;
    onComputerGone.bind([] { ++timesGone; });
    SwitchWithCables cables;
    LinkMonitor monitor(cables);
    const auto comeAndGo = [&](Dot1xMode mode) {
        setSetting<eDATA_DOT1X>(mode);
        for (const LinkMode link : {LINK_100_FULL, LINK_100_FULL, LINK_NONE, LINK_NONE}) {
            cables.modes[PC_PORT] = link;
            monitor.check();
        }
    };
    comeAndGo(DOT1X_PASS_THROUGH);
    comeAndGo(DOT1X_PASS_THROUGH_WITH_LOGOFF);
    EXPECT_EQ(timesGone, 2);
    EXPECT_EQ(cables.clearedTables, 3 * 2) << "gone, come and gone; both ports";

    ASSERT_EQ(waitReadable(network.get(), 10s), 1);
    std::vector<uint8_t> frame(100);
    frame.resize(recv(network.get(), frame.data(), frame.size(), 0));
    EXPECT_EQ(frame, (std::vector<uint8_t>{1, 0x80, 0xc2, 0, 0, 3, 2, 0, 0, 0, 0, 0x42, 0x88, 0x8e, 1, 2, 0, 0}));
    EXPECT_EQ(waitReadable(network.get(), 250ms), 0) << "once, and only in that mode";
}

}  // namespace
