#include <gtest/gtest.h>

#include <map>

#include "manager/vpn/ike/message/isakmpReader.h"
#include "manager/vpn/ike/message/isakmpWriter.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

using namespace std::chrono;

void expectSame(const std::vector<IpsecSa>& ones, const std::vector<IpsecSa>& others) {
    ASSERT_EQ(ones.size(), others.size());
    for (size_t place = 0; place < ones.size(); place++) {
        EXPECT_EQ(ones[place].protocol, others[place].protocol);
        EXPECT_EQ(ones[place].spi, others[place].spi);
        EXPECT_EQ(ones[place].cipherKey, others[place].cipherKey);
        EXPECT_EQ(ones[place].hashKey, others[place].hashKey);
    }
}

TEST(IkeEngine, BothEndsHoldTheSameKeys) {
    for (const IkeMode mode : {IkeMode::main, IkeMode::aggressive}) {
        for (const auto& [offer, cipherOctets, hashOctets, protocols] : {
                 std::tuple{Phase2Proposal{.keyBytes = 32}, 32, 20, 1},
                 std::tuple{Phase2Proposal{.cipher = EspCipher::des, .hash = IpsecHash::md5, .group = 2}, 8, 16, 1},
                 std::tuple{Phase2Proposal{.cipher = EspCipher::tripleDes, .compression = true}, 24, 20, 2},
                 std::tuple{Phase2Proposal{.cipher = EspCipher::aes, .keyBytes = 16, .ah = true}, 16, 0, 2},
                 std::tuple{Phase2Proposal{.cipher = {}, .ah = true}, 0, 20, 1},
             }) {
            SCOPED_TRACE(cipherOctets);
            TwoEnds ends;
            IkeTunnel tunnel = tunnelTo(GATEWAY), answered = tunnelTo(PHONE);
            tunnel.mode = answered.mode = mode;
            tunnel.phase2 = answered.phase2 = {offer};
            ends.gateway.engine.setTunnel(answered);
            ASSERT_TRUE(ends.connect(tunnel));
            const IpsecSaPair phone = ends.phone.listener.told().pairs.at(0);
            const IpsecSaPair gateway = ends.gateway.listener.told().pairs.at(0);
            expectSame(phone.outbound, gateway.inbound);
            expectSame(phone.inbound, gateway.outbound);
            EXPECT_EQ(std::ssize(phone.inbound), protocols);
            EXPECT_EQ(std::ssize(phone.inbound[0].cipherKey), cipherOctets);
            EXPECT_EQ(std::ssize(phone.inbound[0].hashKey), hashOctets);
            EXPECT_EQ(phone.selector.local, gateway.selector.remote);
            EXPECT_EQ(phone.encapsulation, IpsecEncapsulation::none);
            ends.run(30s);
            EXPECT_EQ(ends.phone.scheduler().nextDue(), std::nullopt) << "an idle tunnel wakes for nothing";
        }
    }
}

TEST(IkeEngine, OutlastsLossAndDoubles) {
    TwoEnds ends;
    int count = 0;
    ends.passes = [&](Packet& packet) {
        if (++count % 3 == 0)
            ends.deliver(packet);  // delivered again below
        return count % 2 == 0;
    };
    EXPECT_TRUE(ends.connect());
    EXPECT_EQ(ends.gateway.listener.told().pairs.size(), 1u);
}

TEST(IkeEngine, RepeatsItsLastMessageForAGatewayThatMissesIt) {
    TwoEnds ends;
    int sent = 0;
    ends.passes = [&](const Packet& packet) {
        const bool isKeysFromPhone =
            packet.path.gateway == GATEWAY && readEnvelope(packet.octets)->header.exchange == ExchangeType::quickMode;
        return !isKeysFromPhone || ++sent == 1 || sent > 3;
    };
    EXPECT_TRUE(ends.connect());
    EXPECT_EQ(ends.gateway.listener.told().pairs.size(), 1u);
}

TEST(IkeEngine, GivesUpASilentGateway) {
    TwoEnds ends;
    int sent = 0;
    ends.passes = [&](Packet&) { return ++sent < 0; };
    ends.phone.engine.startXauth(7, tunnelTo(GATEWAY), {});
    ends.run(9900ms);
    EXPECT_TRUE(ends.phone.listener.told().outcomes.empty());
    ends.run(200ms);
    const auto outcomes = ends.phone.listener.told().outcomes;
    ASSERT_EQ(outcomes.size(), 1u);
    EXPECT_EQ(std::pair(outcomes[0].attempt, outcomes[0].result), std::pair(7u, Phase1Result::failed));
    EXPECT_EQ(sent, 5);
    EXPECT_EQ(ends.phone.engine.sessionCount(), 0u);
    EXPECT_EQ(ends.phone.scheduler().nextDue(), std::nullopt) << "nothing is left to do";
}

TEST(IkeEngine, BeginsAgainTheWayThatWasChosen) {
    TwoEnds ends;
    ends.phone.engine.startXauth(1, tunnelTo(GATEWAY), {.overTcp = true});
    ends.phone.engine.closeSessions(NotifyGateway::no);
    ends.wire.clear();
    ends.phone.engine.acquire(EVERYTHING);
    EXPECT_TRUE(ends.wire.at(0).path.overTcp);
}

TEST(IkeEngine, HasAnotherPhase1BeforeTheTimeOfTheLastIsOver) {
    TwoEnds ends;
    IkeTunnel tunnel = tunnelTo(GATEWAY);
    tunnel.lifetime = 1000s;
    ends.phone.listener.wanted = {EVERYTHING};
    ASSERT_TRUE(ends.connect(tunnel));
    EXPECT_EQ(ends.phone.engine.status().expiry, ends.now + 980s);
    ends.run(781s);
    EXPECT_EQ(ends.phone.listener.told().pairs.size(), 2u);
    EXPECT_EQ(ends.gateway.engine.sessionCount(), 2u) << "the last one stays until the new keys are in use";
    ends.run(30s);
    EXPECT_EQ(ends.gateway.engine.sessionCount(), 1u);
    EXPECT_EQ(ends.phone.engine.sessionCount(), 1u);
}

// Deleting it would also delete the IPsec SAs.
TEST(IkeEngine, DoesNotEndAPhase1ThatItCannotReplace) {
    TwoEnds ends;
    IkeTunnel tunnel = tunnelTo(GATEWAY);
    tunnel.lifetime = 1000s;
    ends.phone.listener.wanted = {EVERYTHING};
    ASSERT_TRUE(ends.connect(tunnel));
    bool isCut = true;
    ends.passes = [&](Packet&) { return !isCut; };
    ends.run(1100s);
    isCut = false;
    EXPECT_EQ(ends.gateway.engine.sessionCount(), 1u);
    EXPECT_TRUE(ends.connect(tunnel)) << "another begins when it is needed";
    ends.run(31s);
    EXPECT_EQ(ends.phone.engine.sessionCount(), 1u);
}

TEST(IkeEngine, BeginsAnewWhenTheGatewayEndsPhase1) {
    TwoEnds ends;
    IkeTunnel tunnel = tunnelTo(GATEWAY);
    tunnel.requestsAddress = true;
    ends.phone.listener.wanted = {EVERYTHING};
    ASSERT_TRUE(ends.connect(tunnel));
    std::vector<ExchangeType> said;
    ends.passes = [&](const Packet& packet) {
        if (packet.path.gateway == GATEWAY)
            said.push_back(readEnvelope(packet.octets)->header.exchange);
        return true;
    };
    ends.gateway.engine.closeSessions(NotifyGateway::yes);
    ends.run(1s);
    using enum ExchangeType;
    EXPECT_EQ(said, (std::vector{mainMode, mainMode, mainMode, transaction, quickMode, quickMode}))
        << "it has to be lent its address before it may have keys for it";
    const auto pairs = ends.phone.listener.told().pairs;
    ASSERT_EQ(pairs.size(), 2u);
    EXPECT_FALSE(pairs[1].isStandby) << "the gateway may have forgotten the last ones";

    said.clear();
    ends.gateway.engine.closeSessions(NotifyGateway::yes);
    ends.run(1s);
    EXPECT_TRUE(said.empty()) << "a gateway that ends it at once does not want the phone";
}

TEST(IkeEngine, BeginsAnewWhenTheGatewayHasForgottenPhase1) {
    TwoEnds ends;
    ends.phone.listener.wanted = {EVERYTHING};
    ASSERT_TRUE(ends.connect());
    ends.gateway.engine.closeSessions(NotifyGateway::no);
    EXPECT_TRUE(ends.connect());
    EXPECT_EQ(ends.phone.listener.told().agreed.size(), 2u) << "nobody hears of the silence in between";
}

TEST(IkeEngine, KeepsAPhase1WhoseGatewayIsSilentOnlyAboutOneNetwork) {
    TwoEnds ends;
    ends.phone.listener.wanted = {EVERYTHING, {EVERYTHING.local, {0x0A000000, 0xFF000000}}};
    std::map<Cookie, uint32_t> carried;  // the first quick mode under each phase 1
    ends.passes = [&](const Packet& packet) {
        const IsakmpHeader header = readEnvelope(packet.octets)->header;
        return header.exchange != ExchangeType::quickMode ||
               carried.try_emplace(header.initiatorCookie, header.messageId).first->second == header.messageId;
    };
    ASSERT_TRUE(ends.connect());
    ends.phone.engine.acquire(ends.phone.listener.wanted[1]);
    ends.run(1h);
    EXPECT_EQ(carried.size(), 1u);
}

TEST(IkeEngine, OffersARefusedPairAgain) {
    TwoEnds ends;
    ends.phone.listener.refusedInstalls = 4;
    ends.phone.engine.setTunnel(tunnelTo(GATEWAY));
    ends.phone.engine.acquire(EVERYTHING);
    ends.run(19s);
    EXPECT_TRUE(ends.phone.listener.told().agreed.empty());
    ends.run(2s);
    EXPECT_TRUE(ends.phone.listener.told().agreed.at(0).second);

    ends.phone.listener.refusedInstalls = 5;
    ends.phone.engine.acquire(EVERYTHING);
    ends.run(21s);
    EXPECT_FALSE(ends.phone.listener.told().agreed.at(1).second);
}

TEST(IkeEngine, KeepsTheWayThroughANatOpen) {
    for (const auto& [vendor, encapsulation, port] : {
             std::tuple{GatewayVendor::other, IpsecEncapsulation::udp, NAT_PORT},
             std::tuple{GatewayVendor::checkpoint, IpsecEncapsulation::udpPort2746, uint16_t{2746}},
         }) {
        TwoEnds ends;
        std::vector<TwoEnds::Time> octets;
        ends.passes = [&](Packet& packet) {
            if (packet.octets == Octets{0xFF}) {
                EXPECT_EQ(packet.path.localPort, NAT_PORT);
                octets.push_back(ends.now);
            }
            constexpr uint32_t NAT = 0x0A0101FE;  // translates addresses in both directions
            if (packet.path.localAddress == PHONE)
                packet.path.localAddress = NAT;
            if (packet.path.gateway == NAT)
                packet.path.gateway = PHONE;
            return true;
        };
        ends.gateway.engine.setTunnel(tunnelTo(0x0A0101FE));
        IkeTunnel tunnel = tunnelTo(GATEWAY);
        tunnel.vendor = vendor;
        ASSERT_TRUE(ends.connect(tunnel));
        const IpsecSaPair pair = ends.phone.listener.told().pairs.at(0);
        EXPECT_EQ(pair.encapsulation, encapsulation);
        EXPECT_EQ(std::pair(pair.localPort, pair.remotePort), std::pair(port, port));
        ends.run(60s);
        EXPECT_EQ(octets.size(), 3u);
    }
}

// A new phase 1 may require the user to enter their password, and the gateway may only have lost the route through a
// router.
TEST(IkeEngine, AsksASilentGatewayForOtherKeysFirst) {
    TwoEnds ends;
    ends.phone.listener.wanted = {EVERYTHING};
    ASSERT_TRUE(ends.connect());
    ASSERT_TRUE(ends.connect());
    EXPECT_TRUE(ends.phone.listener.told().pairs.back().isStandby) << "until the gateway has used it";
    bool isThere = true;
    const auto newPhase1AfterDoubt = [&] {
        bool isNew = false;
        ends.passes = [&](const Packet& packet) {
            isNew |= readEnvelope(packet.octets)->header.exchange == ExchangeType::mainMode;
            return isThere;
        };
        ends.phone.engine.renew();
        ends.run(1s);
        return isNew;
    };
    EXPECT_FALSE(newPhase1AfterDoubt());
    EXPECT_EQ(ends.phone.listener.told().pairs.size(), 3u);
    EXPECT_FALSE(ends.phone.listener.told().pairs.back().isStandby) << "the gateway may have nothing to send";
    isThere = false;
    EXPECT_FALSE(newPhase1AfterDoubt());
    EXPECT_TRUE(newPhase1AfterDoubt()) << "it has not answered";
}

TEST(IkeEngine, RekeysLeaveNothingBehind) {
    TwoEnds ends;
    IkeTunnel tunnel = tunnelTo(GATEWAY);
    tunnel.group = 1;
    tunnel.lifetime = 400s;
    ends.gateway.engine.setTunnel([&] {
        IkeTunnel answered = tunnelTo(PHONE);
        answered.group = 1;
        return answered;
    }());
    for (int rekey = 0; rekey < 60; rekey++)
        ASSERT_TRUE(ends.connect(tunnel)) << rekey;
    EXPECT_LE(ends.phone.engine.sessionCount(), 2u);
    EXPECT_LE(ends.gateway.engine.sessionCount(), 2u);
}

// Replays old messages, and sends modified ones from the gateway's address and from others.
TEST(IkeEngine, LosesNoTunnelToStrangers) {
    TwoEnds ends;
    std::vector<Packet> heard;
    ends.passes = [&](const Packet& packet) {
        heard.push_back(packet);
        return true;
    };
    ASSERT_TRUE(ends.connect());
    ends.passes = [](const Packet&) { return true; };
    std::vector<Packet> attacks;
    for (Packet packet : heard) {
        attacks.push_back(packet);
        packet.octets.resize(packet.octets.size() - 1);
        attacks.push_back(packet);
        packet.octets.resize(packet.octets.size() + 9);
        attacks.push_back(packet);
        for (const size_t place : {16, 18, 19, 20, 27, 28, 31, 40}) {
            packet.octets[place] ^= 1;
            attacks.push_back(packet);
        }
        packet.path.localAddress ^= 0xFF;
        attacks.push_back(packet);
    }
    for (const Packet& attack : attacks)
        ends.deliver(attack);
    ends.run(60s);
    EXPECT_TRUE(ends.phone.engine.status().info);
    EXPECT_TRUE(ends.phone.listener.told().ended.empty());
    EXPECT_EQ(ends.phone.listener.told().pairs.size(), 1u);
    EXPECT_EQ(ends.phone.engine.sessionCount(), 1u);
    EXPECT_TRUE(ends.connect()) << "another pair can still be had";
}

// Attackers start a phase 1 with the gateway's spoofed address, without seeing the responses, and pretend that there is
// a NAT.
TEST(IkeEngine, BeginsItsOwnPhase1BesideThatOfAStranger) {
    TwoEnds ends;
    Packet call = ends.callOfStranger(IkeMode::aggressive);
    IkeTunnel tunnel = tunnelTo(GATEWAY);
    tunnel.mode = IkeMode::aggressive;
    ends.phone.engine.setTunnel(tunnel);
    ends.deliver(call);
    ASSERT_EQ(ends.phone.engine.sessionCount(), 1u);

    const IsakmpHeader header = readEnvelope(call.octets)->header;
    const Payloads lies{NatDiscoveryPayload{Octets(20)}, NatDiscoveryPayload{Octets(20)}, HashPayload{Octets(20)}};
    ends.deliver({call.path, messageOctets(header, payloadTypeOf(lies[0]), bodyOctets(lies))});
    call.octets[0] ^= 1;
    ends.deliver(call);
    ends.wire.clear();
    ends.passes = [](const Packet& packet) {
        EXPECT_EQ(packet.path.remotePort, IKE_PORT);
        return true;
    };
    EXPECT_TRUE(ends.connect());
}

// Attackers send spoofed messages twenty times per second, without seeing the responses.
TEST(IkeEngine, HearsTheGatewayAmongStrangers) {
    for (const IkeMode mode : {IkeMode::main, IkeMode::aggressive}) {
        TwoEnds ends;
        IkeTunnel tunnel = tunnelTo(GATEWAY), answered = tunnelTo(PHONE);
        tunnel.mode = answered.mode = mode;
        ends.gateway.engine.setTunnel(answered);
        ASSERT_TRUE(ends.connect(tunnel));
        Packet call = ends.callOfStranger(mode);
        const auto forge = [&](int calls) {
            for (; calls > 0; calls--) {
                if (++call.octets[0] == 0)
                    call.octets[1]++;
                ends.deliver(call);
                ends.run(50ms);
            }
        };
        forge(400);
        EXPECT_LE(ends.phone.engine.sessionCount(), 310u);
        ends.gateway.engine.closeSessions(NotifyGateway::no);
        ends.gateway.engine.acquire({{}, EVERYTHING.local});
        forge(10);
        EXPECT_EQ(ends.phone.listener.told().pairs.size(), 2u);
    }
}

// In aggressive mode, the first response would allow offline attacks on the shared secret. In main mode, the second
// response costs a Diffie-Hellman key.
TEST(IkeEngine, TellsAStrangerNothingOfUse) {
    TwoEnds ends;
    ends.phone.engine.setTunnel(tunnelTo(GATEWAY));
    ends.deliver(ends.callOfStranger(IkeMode::aggressive));
    EXPECT_TRUE(ends.wire.empty());

    TwoEnds::End stranger(ends, GATEWAY);
    stranger.engine.setTunnel(tunnelTo(PHONE));
    stranger.engine.acquire(EVERYTHING);
    ends.deliver(ends.takeFromWire());
    const Packet answer = ends.takeFromWire();
    stranger.engine.handleMessage({GATEWAY, IKE_PORT, PHONE, IKE_PORT}, answer.octets);
    const Packet keys = ends.takeFromWire();
    Packet blind = keys;
    // Without seeing the responses, an attacker does not know the phone's cookie.
    std::fill_n(blind.octets.begin() + 8, 8, 0);
    ends.deliver(blind);
    EXPECT_TRUE(ends.wire.empty());
    ends.deliver(keys);
    EXPECT_EQ(ends.wire.size(), 1u);
}

}  // namespace
