/*
 * Starts and stops the real IKE task a hundred times over loopback sockets, while a second thread
 * keeps sending it messages and calling its public functions.
 */
#include <gtest/gtest.h>

#include <thread>

#include "platform/network/datagram.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

// Other tasks send requests and strangers send messages while IKE starts and stops. The IkeListener gets all its calls
// before ike_stop() returns.
TEST(IkeTask, StartsAndStopsUnderFire) {
    constexpr uint32_t OWN = 0x7F000001, SILENT_GATEWAY = 0x7F000002;
    std::atomic<bool> continues{true};
    std::thread stranger([&] {
        const Descriptor socket = openUdpSocket(SocketAddress::ofIPv4(SILENT_GATEWAY));
        Octets message(200, 1);
        while (continues) {
            // Octet 18 of an ISAKMP header is the exchange type, so the messages alternate between
            // main mode (2) and quick mode (32).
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
        // Created before ike_start() and destroyed after ike_stop(), so that it outlives each call
        // the task makes to it.
        TunnelListener listener;
        ASSERT_TRUE(ike_start(IkePorts::from2070, OWN, listener, listener));
        EXPECT_NE(isakmp_start_xauth(tunnelTo(SILENT_GATEWAY)), 0u);
        isakmp_delete_sas(NotifyGateway::yes);
        ike_stop();
    }
    continues = false;
    stranger.join();
    // With the task stopped, a request is turned down with 0 instead of a valid number.
    EXPECT_EQ(isakmp_start_xauth(tunnelTo(SILENT_GATEWAY)), 0u);
}

}  // namespace
