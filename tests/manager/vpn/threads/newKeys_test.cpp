/*
 * Installs new SA pairs in one thread while another seals packets at one end and opens them at the
 * other. The clock of the two ends stands still, so no pair ends by age and a lost packet can only
 * come from the change of keys.
 */
#include <gmock/gmock.h>

#include <thread>

#include "tests/manager/vpn/tunnelEnds.h"

namespace {

// IKE rekeys again and again while both ends send packets. Every packet must arrive.
TEST(NewKeys, loseNoPacketOnItsWay) {
    constexpr int RENEWALS = 300;
    TunnelEnds ends;
    std::atomic<bool> isOver{false};
    std::thread ike([&] {
        // Steps of 0x1000 keep the SPIs of the renewals apart, as the inbound ones lie 0x100 above
        // the outbound ones.
        for (uint32_t spi = 0x2000; spi < 0x2000 + RENEWALS * 0x1000; spi += 0x1000) {
            const IpsecSaPair pair = pairOf({.spi = spi, .isStandby = true});
            // The gateway gets the pair first, so that it can open what the phone seals with it.
            ends.gateway.install(mirrored(pair));
            ends.phone.install(pair);
            ends.phone.setLifetime(spi, std::chrono::seconds(3600), 0);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        isOver = true;
    });
    const Octets up = octetsOf(UdpPacket{}), down = octetsOf(UdpPacket{.source = INSIDE, .destination = VIRTUAL});
    int lost = 0;
    while (!isOver) {
        lost += ends.opened(ends.gateway, ends.sealedByPhone(up)) != up;
        lost += ends.opened(ends.phone, ends.sealedByGateway(down)) != down;
    }
    ike.join();
    EXPECT_EQ(lost, 0);
}

}  // namespace
