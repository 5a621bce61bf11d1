/*
 * Sends clear and sealed packets through PacketRules and checks the verdict and, where a packet is
 * replaced, often its new octets. The fixture holds both ends of a tunnel in one process: send and
 * receive put a packet into a shared buffer, octets reads it back, and the gateway's end opens or
 * seals it as a real peer would. Both calls overwrite that buffer, so a result must be read before
 * the next one. The DROPCLEAR setting is not part of the fixture, so a test that clears it sets it
 * to 1 again. The last test drives PacketHook over a socket pair instead.
 */
#include <gmock/gmock.h>
#include <sys/socket.h>

#include <thread>

#include "manager/data/setting.h"
#include "manager/vpn/packet/packetHook.h"
#include "tests/manager/vpn/tunnelEnds.h"

namespace {

using Verdict = PacketRules::Verdict;

const TunnelInfo UP{TunnelInfo::up, REAL, VIRTUAL, GATEWAY};
constexpr uint32_t SERVER = 0xC0A83203;

// Writes the options over the content of a finished packet, behind the 8 octets of UDP header and
// the 240 octets that precede the options in DHCP. A pad and a host name stand before option 53,
// so the type is found only by walking the options. These 240 + 8 octets fit into the content of
// 250.
Octets dhcpMessage(uint8_t type) {
    Octets packet = octetsOf(UdpPacket{.source = REAL, .sourcePort = 68, .destinationPort = 67, .content = 250});
    const uint8_t options[] = {0, 12, 1, 'a', 53, 1, type, 255};
    std::ranges::copy(options, packet.begin() + IP_HEADER + 8 + 240);
    return packet;
}

class PacketRulesTest : public testing::Test {
protected:
    // Passing {} as the tunnel means that there is none, while the default is a tunnel that is up.
    Verdict send(const Octets& sent, const TunnelInfo& tunnel = UP) {
        packet.assign(sent);
        return rules.outgoing(packet, tunnel);
    }
    Verdict receive(const Octets& received, const TunnelInfo& tunnel = UP) {
        packet.assign(received);
        return rules.incoming(packet, tunnel);
    }
    Octets octets() const { return {packet.view().begin(), packet.view().end()}; }

    TunnelEnds ends;
    PacketRules rules{ends.phone};
    PacketBuffer packet;
};

TEST_F(PacketRulesTest, sendWhatTheTunnelCoversThroughItAndNothingElse) {
    const Octets covered = octetsOf(UdpPacket{}), ofRealAddress = octetsOf(UdpPacket{.source = REAL});
    EXPECT_EQ(send(covered), Verdict::replace);
    EXPECT_EQ(ends.opened(ends.gateway, octets()), covered);
    EXPECT_EQ(send(covered, {}), Verdict::accept);  // there is no tunnel yet
    EXPECT_EQ(send({}), Verdict::drop);

    EXPECT_EQ(send(octetsOf(UdpPacket{.source = REAL, .destination = GATEWAY})), Verdict::accept);
    // DHCP may pass in the clear, although a packet with the same addresses and other ports is
    // dropped below.
    EXPECT_EQ(send(dhcpMessage(3)), Verdict::accept);
    EXPECT_EQ(send(dhcpMessage(8)), Verdict::drop);  // DHCPINFORM, which is meant for servers inside the tunnel

    EXPECT_EQ(send(ofRealAddress), Verdict::drop);
    setSetting<eDATA_DROPCLEAR>(0);
    EXPECT_EQ(send(ofRealAddress), Verdict::accept);
    setSetting<eDATA_DROPCLEAR>(1);

    // This comes last, because the phone has nothing left to seal with. A packet that the tunnel
    // covers is then dropped and does not leave in the clear.
    ends.phone.removeAllOf(GATEWAY);
    EXPECT_EQ(send(covered), Verdict::drop);  // until there are new SAs
}

TEST_F(PacketRulesTest, letOnlyTheGatewayBeSpokenToWhileTheTunnelIsMended) {
    const TunnelInfo broken{.state = TunnelInfo::broken, .gateway = GATEWAY};
    EXPECT_EQ(send(octetsOf(UdpPacket{}), broken), Verdict::drop);
    EXPECT_EQ(send(octetsOf(UdpPacket{.source = REAL, .destination = GATEWAY}), broken), Verdict::accept);
    EXPECT_EQ(send(dhcpMessage(3), broken), Verdict::accept);

    setSetting<eDATA_DROPCLEAR>(0);
    // The narrower network lets the destination decide. The fixture's own network has the mask 0
    // and covers NOWHERE, too, so INSIDE and NOWHERE could not be told apart by it.
    ends.phone.setNetworks({{GATEWAY, REAL, {{VIRTUAL, UINT32_MAX}, {INSIDE, 0xFFFFFF00}}}});
    ends.phone.clear();
    EXPECT_EQ(send(octetsOf(UdpPacket{}), broken), Verdict::drop) << "it belongs into the tunnel";
    EXPECT_EQ(send(octetsOf(UdpPacket{.source = REAL}), broken), Verdict::drop) << "whoever sends it";
    EXPECT_EQ(send(octetsOf(UdpPacket{.destination = NOWHERE}), broken), Verdict::accept);
    setSetting<eDATA_DROPCLEAR>(1);
}

TEST_F(PacketRulesTest, sendNoPacketThatWouldLeaveInPieces) {
    // The 28 octets of headers and 1394 of content make 1422. Two octets of ESP trailer fill this
    // up to 1424, which is 89 AES blocks. The ESP header (8), the IV (16), the hash (12) and the
    // outer IP header (20) bring it to 1480. One octet more needs another block and would give
    // 1496.
    EXPECT_EQ(send(octetsOf(UdpPacket{.content = 1394})), Verdict::replace);  // 1422 octets, as AES and SHA-1 add 58
    EXPECT_EQ(packet.size(), 1480);
    EXPECT_EQ(send(octetsOf(UdpPacket{.content = 1395})), Verdict::drop);
}

TEST_F(PacketRulesTest, takeServicesOfTheRealAddressThroughTheTunnel) {
    const UdpPacket question{.source = REAL, .destination = SERVER, .destinationPort = 53};
    EXPECT_EQ(send(octetsOf(question)), Verdict::replace);
    const Octets inside = ends.opened(ends.gateway, octets());
    // octetsOf computes the checksums afresh, so equality also shows that they were corrected for
    // the new source address.
    EXPECT_EQ(inside, octetsOf(UdpPacket{.source = VIRTUAL, .destination = SERVER, .destinationPort = 53}));

    // The answer goes to port 5000, from which the question was sent. Its destination must be
    // turned back into REAL, the address that the asking socket uses.
    const UdpPacket answer{.source = SERVER, .destination = VIRTUAL, .sourcePort = 53, .destinationPort = 5000};
    EXPECT_EQ(receive(ends.sealedByGateway(octetsOf(answer))), Verdict::replace);
    EXPECT_TRUE(hasRightChecksums(octets()));
    EXPECT_EQ(IpPacket::of(packet.octets())->destination(), REAL);
}

TEST_F(PacketRulesTest, openWhatComesFromTheGateway) {
    const Octets answer = octetsOf(UdpPacket{.source = INSIDE, .destination = VIRTUAL});
    const Octets sealed = ends.sealedByGateway(answer);
    EXPECT_EQ(receive(sealed), Verdict::replace);
    EXPECT_EQ(octets(), answer);
    EXPECT_EQ(receive(sealed), Verdict::accept);  // replayed, and ignored by the kernel
    EXPECT_EQ(receive(sealed, {}), Verdict::accept);
    EXPECT_EQ(receive(octetsOf(UdpPacket{.source = GATEWAY, .destination = REAL, .destinationPort = 500})),
              Verdict::accept);
}

TEST_F(PacketRulesTest, takeNothingInTheClearThatCouldComeFromInside) {
    ends.phone.setNetworks({{GATEWAY, REAL, {{VIRTUAL, UINT32_MAX}, {INSIDE, 0xFFFFFF00}}}});
    const UdpPacket ofDhcp{.source = NOWHERE, .destination = REAL, .sourcePort = 67, .destinationPort = 68};
    enum : uint8_t { UNREACHABLE = 3, ECHO = 8 };
    // Type 3 gives the source port 0x0300, so the first octet behind the IP header is 3 and the
    // code after it is 0.
    const auto icmp = [](uint8_t type, uint32_t source) {  // type and code are where UDP has its source port
        return UdpPacket{.source = source,
                         .destination = REAL,
                         .sourcePort = static_cast<uint16_t>(type << 8),
                         .protocol = PROTOCOL_ICMP};
    };
    // The column withDropClear must hold for a tunnel that is up and for a broken one, while the
    // other is tried with the tunnel up. A source of INSIDE is dropped in both columns, because
    // the network set above covers it.
    const struct {
        const char* what;
        UdpPacket received;
        Verdict withDropClear, without;
    } cases[] = {
        {"as the call server", {.source = INSIDE, .destination = VIRTUAL}, Verdict::drop, Verdict::drop},
        {"as the gateway", {.source = GATEWAY, .destination = VIRTUAL}, Verdict::drop, Verdict::accept},
        {"from elsewhere", {.source = NOWHERE, .destination = VIRTUAL}, Verdict::drop, Verdict::accept},
        {"to the phone outside", {.source = NOWHERE, .destination = REAL}, Verdict::drop, Verdict::accept},
        {"DHCP", ofDhcp, Verdict::accept, Verdict::accept},
        {"a router's complaint", icmp(UNREACHABLE, NOWHERE), Verdict::accept, Verdict::accept},
        {"a ping", icmp(ECHO, NOWHERE), Verdict::drop, Verdict::accept},
        {"a ping that would be answered inside", icmp(ECHO, INSIDE), Verdict::drop, Verdict::drop},
    };
    TunnelInfo broken = UP, withoutLentAddress = UP;
    broken.state = TunnelInfo::broken;
    // The phone has the same address inside and outside here, so the destination does not show
    // which side a packet is meant for.
    withoutLentAddress.virtualAddress = REAL;
    for (const auto& [what, received, withDropClear, without] : cases) {
        EXPECT_EQ(receive(octetsOf(received)), withDropClear) << what;
        EXPECT_EQ(receive(octetsOf(received), broken), withDropClear) << what;
        setSetting<eDATA_DROPCLEAR>(0);
        EXPECT_EQ(receive(octetsOf(received)), without) << what;
        setSetting<eDATA_DROPCLEAR>(1);
    }
    EXPECT_EQ(receive(octetsOf({.source = INSIDE, .destination = REAL}), withoutLentAddress), Verdict::drop);

    // The TCP flags lie 13 octets into the segment, which is octet 5 of the content. octetsOf
    // fills it with 5 / 10 = 0, so SYN is clear until the test sets it.
    Octets connection = octetsOf({.source = GATEWAY, .destination = REAL, .protocol = PROTOCOL_TCP});
    EXPECT_EQ(receive(connection), Verdict::accept) << "which the phone has opened";
    connection[IP_HEADER + 13] = 0x02;  // SYN
    EXPECT_EQ(receive(connection), Verdict::drop) << "to the phone's services";
    EXPECT_EQ(receive(octetsOf(ofDhcp), withoutLentAddress), Verdict::accept);
}

TEST_F(PacketRulesTest, noticeTheTunnelsOwnTest) {
    // The probe goes from VIRTUAL to VIRTUAL. The gateway's end opens it and seals it again
    // unchanged, and the rules count it when it comes back.
    const UdpPacket probe{.destination = VIRTUAL,
                          .destinationPort = PacketRules::PROBE_PORT,
                          .content = PacketRules::PROBE_CONTENT_OCTETS};
    EXPECT_EQ(send(octetsOf(probe)), Verdict::replace);
    const Octets inside = ends.opened(ends.gateway, octets());
    receive(ends.sealedByGateway(inside));
    EXPECT_EQ(rules.probesReturned, 1);
}

// The test stands in for the hook.
TEST(PacketHook, answersEachPacketHoweverTheyAreCutUp) {
    int sockets[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, sockets), 0);
    const Descriptor hooksEnd(sockets[0]);
    Descriptor phonesEnd(sockets[1]);
    TunnelEnds ends;
    PacketHook hook(ends.phone);
    std::thread phone([&] { hook.serve(phonesEnd.get()), phonesEnd = {}; });

    // BEGIN arrives before any packet is sent. It must be read first, since the verdicts follow in
    // the same stream.
    VpndHeader begin;
    ASSERT_EQ(recv(hooksEnd.get(), &begin, sizeof begin, MSG_WAITALL), sizeof begin);
    EXPECT_EQ(begin.command, VpndHeader::BEGIN);
    const Octets packet = octetsOf(UdpPacket{});
    Octets stream;
    for (uint32_t id = 1; id <= 3; id++) {
        const VpndHeader header{.direction = static_cast<uint8_t>(id),  // the third direction is invalid
                                .id = id,
                                .length = static_cast<uint16_t>(packet.size())};
        // The header is sent as it lies in memory, so both ends must share its layout and byte
        // order.
        const auto* octets = reinterpret_cast<const uint8_t*>(&header);
        stream.insert(stream.end(), octets, octets + sizeof header);
        stream.insert(stream.end(), packet.begin(), packet.end());
    }
    // A packet has 200 octets and a header before it, so it is spread over several pieces of 100.
    // The reader has to put it together by the length in its header.
    for (size_t place = 0; place < stream.size(); place += 100)
        send(hooksEnd.get(), stream.data() + place, std::min<size_t>(100, stream.size() - place), 0);
    // The verdicts come in the order of the packets and carry their ids. None is awaited for id 3.
    for (uint32_t id = 1; id <= 2; id++) {
        VpndHeader verdict;
        ASSERT_EQ(recv(hooksEnd.get(), &verdict, sizeof verdict, MSG_WAITALL), sizeof verdict);
        EXPECT_EQ(verdict.command, VpndHeader::ACCEPT);
        EXPECT_EQ(verdict.id, id);
    }
    // This gives the phone's end an end of stream, so that a serve that still waits for data can
    // return and join does not hang.
    shutdown(hooksEnd.get(), SHUT_RDWR);
    phone.join();
}

}  // namespace
