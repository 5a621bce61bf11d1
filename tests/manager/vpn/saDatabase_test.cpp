/*
 * Checks how SaDatabase picks a network and an SA pair for a packet, when it asks IKE for keys and
 * when a pair ends, and how GatewaySilence comes to doubt the gateway. Time stands still unless a
 * test moves it. Asking for a route is what makes the database look at the clock, so requests
 * appear in ends.needed after such a call and not by themselves.
 */
#include <gmock/gmock.h>

#include "tests/manager/vpn/tunnelEnds.h"

using namespace std::chrono_literals;
using PacketPolicy = SaDatabase::PacketPolicy;

namespace {

// Returns the SPI with which the phone would send now, or 0 if it has no pair. The call is no mere
// query: it can make the database ask for new keys.
uint32_t spiInUse(TunnelEnds& ends) {
    const auto route = ends.phone.routeFor(VIRTUAL, INSIDE);
    return route.pair ? route.pair->sender(IpsecProtocol::esp)->agreed.spi : 0;
}

TEST(SaDatabase, choosesTheNetworkOfAPacket) {
    TunnelEnds ends;
    const auto network = [](uint32_t address, int prefix, uint32_t local = VIRTUAL) {
        // Prefix 0 needs its own case, because shifting a 32-bit value by 32 is undefined.
        const uint32_t mask = prefix == 0 ? 0 : UINT32_MAX << (32 - prefix);
        return TunnelNetwork{GATEWAY, REAL, {{local, UINT32_MAX}, {address, mask}}};
    };
    // The widest network stands first, so the narrower one must win by its mask and not by its
    // place. The gateway's address lies in 0x0A000000/8, too, and yet stays clear.
    ends.phone.setNetworks({network(0, 0), network(0x0A000000, 8), network(0xC0A83200, 24, REAL)});
    EXPECT_EQ(ends.phone.routeFor(VIRTUAL, GATEWAY).policy, PacketPolicy::clear);
    EXPECT_EQ(ends.phone.routeFor(VIRTUAL, 0x0A050505).network, network(0x0A000000, 8));
    EXPECT_EQ(ends.phone.routeFor(VIRTUAL, NOWHERE).network, network(0, 0));
    EXPECT_EQ(ends.phone.routeFor(REAL, NOWHERE).policy, PacketPolicy::none);
    EXPECT_EQ(ends.phone.routeFor(VIRTUAL, INSIDE).policy, PacketPolicy::none);  // only for another source
}

TEST(SaDatabase, asksForASuccessorOnceAndGoesOnWithTheOldPairMeanwhile) {
    TunnelEnds ends({.lifetime = 3600s});
    // 2880 s are 80 % of 3600 s. At that moment nothing is asked for yet, but one second later it
    // is.
    ends.now += 2880s;
    EXPECT_EQ(spiInUse(ends), 0x1000);
    EXPECT_TRUE(ends.needed.empty());
    ends.now += 1s;
    EXPECT_EQ(spiInUse(ends), 0x1000);
    EXPECT_EQ(spiInUse(ends), 0x1000);
    EXPECT_THAT(ends.needed, testing::ElementsAre(ALL_FROM_PHONE));

    ends.phone.install(pairOf({.lifetime = 3600s, .spi = 0x2000, .isStandby = true}));
    ends.now += 61s;
    EXPECT_EQ(spiInUse(ends), 0x1000);
    EXPECT_EQ(ends.needed.size(), 1) << "a gateway may take its time to use it";
    // Looking up the receiver of the new pair is what puts it into use: the phone sends with
    // 0x1000 before this call and with 0x2000 after it, at the same time.
    EXPECT_TRUE(ends.phone.receiverOf(GATEWAY, IpsecProtocol::esp, 0x2100));  // the gateway uses the new pair
    EXPECT_EQ(spiInUse(ends), 0x2000);
    EXPECT_TRUE(ends.phone.receiverOf(GATEWAY, IpsecProtocol::esp, 0x1100));  // packets that were still on their way
    // The clock goes from 2942 s to 3692 s, past the 3600 s of the old pair.
    ends.now += 719s + 31s;
    EXPECT_FALSE(ends.phone.receiverOf(GATEWAY, IpsecProtocol::esp, 0x1100));
}

TEST(SaDatabase, endsAPairThatHasCarriedItsKilobytes) {
    TunnelEnds ends({.kilobytes = 10});
    // 996 octets of content and 28 of headers make 1024, so each packet counts for one kilobyte.
    // After five of ten nothing is asked for, and by the tenth there is one request, while all ten
    // are still sealed.
    const Octets packet = octetsOf(UdpPacket{.content = 996});
    for (int packets = 0; packets < 5; packets++)
        EXPECT_FALSE(ends.sealedByPhone(packet).empty());
    EXPECT_TRUE(ends.needed.empty());
    for (int packets = 0; packets < 5; packets++)
        EXPECT_FALSE(ends.sealedByPhone(packet).empty());
    EXPECT_EQ(ends.needed.size(), 1);
}

TEST(SaDatabase, askIkeForKeysButNotForEachPacketThatWaits) {
    TunnelEnds ends;
    ends.phone.removeAllOf(GATEWAY);
    for (int packets = 0; packets < 10; packets++)
        EXPECT_EQ(spiInUse(ends), 0);
    EXPECT_EQ(ends.needed.size(), 1);
    ends.now += 3s;
    spiInUse(ends);
    EXPECT_EQ(ends.needed.size(), 2);
}

TEST(SaDatabase, letsAGatewayShortenALifeButNotProlongIt) {
    // The last value is 600 with its octets reversed: 0x00000258 becomes 0x58020000. It must count
    // as the shorter life that it means. 500 s are more than 80 % of 600 s (480 s), but far less
    // than 80 % of 3600 s (2880 s).
    for (const auto& [notified, isShorter] :
         {std::pair{86400s, false}, {600s, true}, {std::chrono::seconds(0x58020000), true}}) {
        TunnelEnds ends;
        ends.phone.setLifetime(0x2000, notified, 0);  // arrives before the pair is installed
        ends.phone.install(pairOf({.lifetime = 3600s, .spi = 0x2000}));
        ends.now += 500s;
        spiInUse(ends);
        EXPECT_EQ(!ends.needed.empty(), isShorter);
    }
}

TEST(SaDatabase, tellsTheGatewayWhatItForgetsAndAsksForOthers) {
    TunnelEnds ends;
    ends.phone.remove(0x4711);
    EXPECT_TRUE(ends.gone.empty());
    ends.phone.remove(0x1000);
    ASSERT_EQ(ends.gone.size(), 1);
    // The phone is told its outbound SPI and reports the inbound one, under which the gateway
    // sends.
    EXPECT_EQ(ends.gone[0].spi, 0x1100);
    EXPECT_FALSE(ends.phone.hasSas(GATEWAY));
    EXPECT_THAT(ends.needed, testing::ElementsAre(ALL_FROM_PHONE));
}

TEST(SaDatabase, asksAgainForASuccessorThatHasNotCome) {
    TunnelEnds ends({.lifetime = 3600s});
    // Requests are made at 2881, 2941 and 3001 s. The loop adds one more second before it sees the
    // third, hence 121 and not 120.
    for (ends.now += 2881s; ends.needed.size() < 3; ends.now += 1s)
        spiInUse(ends);
    EXPECT_EQ(ends.now.time_since_epoch(), 2881s + 121s);
}

TEST(GatewaySilence, isDoubtfulOnlyWhileThePhoneSpeaks) {
    GatewaySilence silence;
    GatewaySilence::Clock::time_point now{};
    // Sends a packet each 20 ms and returns how long it took until doubt arose. The limit of an
    // hour ends the loop if it never does. The clock runs on from one call to the next.
    const auto speakUntilDoubt = [&] {
        const auto start = now;
        while (!silence.recordSent(now) && now - start < 1h)
            now += 20ms;
        return now - start;
    };
    for (int lastOfCall = 0; lastOfCall < 5; lastOfCall++)
        silence.recordSent(now);
    now += 1min;
    EXPECT_FALSE(silence.recordSent(now)) << "the last packets of a call get no answer";
    silence.recordReceived();
    EXPECT_EQ(speakUntilDoubt(), 3s);
    silence.onNewSas(now);
    EXPECT_EQ(speakUntilDoubt(), 5min) << "a gateway that agrees on keys has only nothing to send";
}

TEST(SaDatabase, refusesKeysOfNoUse) {
    TunnelEnds ends;
    EXPECT_FALSE(ends.phone.install(pairOf({.keyBytes = 15, .spi = 0x2000})));
    EXPECT_EQ(spiInUse(ends), 0x1000);
    // 0x1100 is the phone's inbound SPI already, so another one must be proposed.
    EXPECT_NE(ends.phone.unusedSpi(0x1100), 0x1100);
    EXPECT_GT(ends.phone.unusedSpi(0), 1023);
}

}  // namespace
