/*
 * Sends IP packets through a pair of tunnel ends that share keys, and checks what comes out at the
 * other side. A test picks an Agreement, seals a plain packet at one end and opens the result at
 * the other, which gives back the inner packet or the reason for dropping it. Each TunnelEnds
 * remembers the packets it has opened, so the order of calls matters where replays are tested.
 */
#include <gmock/gmock.h>

#include "tests/manager/vpn/tunnelEnds.h"
#include "tests/support/fuzz.h"

namespace {

TEST(IpsecPackets, reachTheOtherEndWithWhateverWasAgreed) {
    // The empty entry takes all defaults, and the others change only what they name.
    const Agreement agreements[] = {
        {},
        {.cipher = EspCipher::aes, .keyBytes = 32, .hash = IpsecHash::md5},
        {.cipher = EspCipher::tripleDes, .keyBytes = 24},
        {.cipher = EspCipher::des, .keyBytes = 8},
        {.cipher = EspCipher::null, .keyBytes = 0},
        {.hash = IpsecHash::none},
        {.encapsulation = IpsecEncapsulation::udp},
        {.encapsulation = IpsecEncapsulation::udp, .port = 500},
        {.encapsulation = IpsecEncapsulation::udpPort2746, .port = 2746},
        {.ah = true},
        {.cipher = std::nullopt, .ah = true},
        {.compression = true},
        {.ah = true, .compression = true, .encapsulation = IpsecEncapsulation::none},
    };
    for (const Agreement& agreed : agreements) {
        TunnelEnds ends(agreed);
        for (const size_t content : {0, 1, 172, 1000}) {
            const Octets up = octetsOf(UdpPacket{.content = content});
            const Octets down = octetsOf(UdpPacket{.source = INSIDE, .destination = VIRTUAL, .content = content});
            EXPECT_EQ(ends.opened(ends.gateway, ends.sealedByPhone(up)), up);
            EXPECT_EQ(ends.opened(ends.phone, ends.sealedByGateway(down)), down);
        }
    }
}

TEST(IpsecPackets, haveTheLengthsOfTheStandard) {
    // 72 octets of content, 8 of UDP header and 20 of IP header make 100.
    const Octets hundred = octetsOf(UdpPacket{.content = 72});
    Agreement agreed{.cipher = EspCipher::des, .keyBytes = 8};
    const Octets bare = TunnelEnds(agreed).sealedByPhone(hundred);
    // 20 octets of outer IP header, 8 of SPI and sequence number, 8 of IV, 104 of ciphertext and
    // 12 of hash. The ciphertext is 104 long because 100 plus 2 octets of trailer are padded to a
    // multiple of the 8-octet block.
    EXPECT_EQ(bare.size(), 152);
    // The sum over a header that includes its own checksum is 0 if the checksum is right.
    EXPECT_EQ(internetChecksum(OctetView(bare).first(IP_HEADER)), 0);
    agreed.encapsulation = IpsecEncapsulation::udp;
    // The UDP header adds 8 octets. On port 500, below, 8 more precede the ESP header to tell it
    // from an IKE message.
    EXPECT_EQ(TunnelEnds(agreed).sealedByPhone(hundred).size(), 160);
    agreed.port = 500;
    EXPECT_EQ(TunnelEnds(agreed).sealedByPhone(hundred).size(), 168);
    agreed.compression = true;
    EXPECT_LT(TunnelEnds(agreed).sealedByPhone(octetsOf(UdpPacket{.content = 1000})).size(), 700);
}

TEST(IpsecPackets, areDroppedUnlessWholeNewAndGenuine) {
    TunnelEnds ends;
    const Octets plain = octetsOf(UdpPacket{});
    const auto whyDropped = [&](const Octets& packet) {
        std::optional<IpsecCounter> why;
        ends.opened(ends.gateway, packet, &why);
        return why;
    };
    const Octets first = ends.sealedByPhone(plain);
    const auto changed = [&](size_t place) {
        Octets packet = first;
        packet[place] ^= 1;
        return packet;
    };
    // Writes the new length into the IP header as well. Otherwise the packet would be dropped for
    // its header, as in the last case before the genuine one, and the later checks would not be
    // reached.
    const auto cut = [&](size_t length) {
        Octets packet = first;
        packet.resize(length);
        packet[2] = static_cast<uint8_t>(length >> 8);
        packet[3] = static_cast<uint8_t>(length);
        return packet;
    };
    EXPECT_EQ(whyDropped(changed(IP_HEADER)), IpsecCounter::unknownSpi);
    // Octet 7 of the ESP header is the end of the sequence number, which the hash covers.
    EXPECT_EQ(whyDropped(changed(IP_HEADER + 7)), IpsecCounter::wrongHash);
    EXPECT_EQ(whyDropped(changed(first.size() - 1)), IpsecCounter::wrongHash);
    EXPECT_EQ(whyDropped(cut(first.size() - 1)), IpsecCounter::wrongHash);
    EXPECT_EQ(whyDropped(cut(IP_HEADER + 20)), IpsecCounter::shortEsp);
    EXPECT_EQ(whyDropped(cut(IP_HEADER)), IpsecCounter::unknownSpi);
    EXPECT_EQ(whyDropped(Octets(first.begin(), first.end() - 1)), IpsecCounter::badHeader);
    // The damaged copies carried the same sequence number. They must not have marked it as seen,
    // or the genuine packet would now count as a replay.
    EXPECT_EQ(whyDropped(first), std::nullopt);
    EXPECT_EQ(whyDropped(first), IpsecCounter::replayed);
    // These packets are sealed but not delivered. They only advance the sequence number, so the
    // next one moves the replay window far enough to leave the first packet, 129 numbers back,
    // outside.
    for (int packets = 0; packets < 128; packets++)
        ends.sealedByPhone(plain);
    EXPECT_EQ(whyDropped(ends.sealedByPhone(plain)), std::nullopt);
    EXPECT_EQ(whyDropped(first), IpsecCounter::tooOld);
}

// Even a gateway with the right keys may send malformed packets.
TEST(Fuzz, IpsecPackets) {
    std::vector<std::string> seeds;
    // Without a cipher and a hash, altered octets get past decryption and authentication and reach
    // the code that unpacks the inner packet.
    const Agreement agreed{.cipher = EspCipher::null, .keyBytes = 0, .hash = IpsecHash::none, .compression = true};
    TunnelEnds ends(agreed);
    for (const size_t content : {10, 600}) {
        const Octets sealed = ends.sealedByPhone(octetsOf(UdpPacket{.content = content}));
        seeds.emplace_back(sealed.begin(), sealed.end());
    }
    fuzz(seeds, 20000, [&](std::string_view packet) {
        const OctetView octets(reinterpret_cast<const uint8_t*>(packet.data()), packet.size());
        // The length field of an IP header has 16 bits, so nothing longer can be a packet.
        if (octets.size() > UINT16_MAX)
            return;
        const Octets inner = ends.opened(ends.gateway, Octets(octets.begin(), octets.end()));
        ASSERT_TRUE(inner.empty() || inner.size() >= IP_HEADER);
    });
}

}  // namespace
