#include <gtest/gtest.h>

#include <thread>

#include "platform/network/datagram.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

// Others ask, and strangers write, while it starts and stops. The IkeOwner gets all its calls before ike_stop
// ends.
TEST(IkeTask, StartsAndStopsUnderFire) {
    constexpr uint32_t OWN = 0x7F000001, SILENT_GATEWAY = 0x7F000002;
    std::atomic<bool> goesOn{true};
    std::thread stranger([&] {
        const Descriptor socket = openUdpSocket(SocketAddress::ofIPv4(SILENT_GATEWAY));
        Octets message(200, 1);
        while (goesOn) {
            message[18] = message[18] == 2 ? 32 : 2;
            message[26] = 0;
            message[27] = 200;
            for (const uint16_t port : {2070, 4500})
                sendDatagram(socket.get(), message, SocketAddress::ofIPv4(OWN, port));
            ike_get_p1_sa_info();
            isakmp_acquire(EVERYTHING);
        }
    });
    for (int round = 0; round < 100; round++) {
        TunnelOwner owner;
        ASSERT_TRUE(ike_start(IkePorts::from2070, OWN, owner, owner));
        EXPECT_NE(isakmp_start_xauth(tunnelTo(SILENT_GATEWAY)), 0u);
        isakmp_delete_sas(TellGateway::yes);
        ike_stop();
    }
    goesOn = false;
    stranger.join();
    EXPECT_EQ(isakmp_start_xauth(tunnelTo(SILENT_GATEWAY)), 0u);
}

}  // namespace
