#include <gtest/gtest.h>

#include "manager/vpn/ike/certificates/distinguishedName.h"
#include "manager/vpn/ike/exchanges/configurationRecord.h"
#include "manager/vpn/ike/keys/phase1Keys.h"
#include "manager/vpn/ike/message/isakmpPayloadType.h"
#include "manager/vpn/ike/message/isakmpReader.h"
#include "manager/vpn/ike/message/isakmpWriter.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/ike/proposals/phase1Proposal.h"
#include "manager/vpn/ike/proposals/phase2Proposal.h"
#include "platform/octets/octetWriter.h"

namespace {

Octets octets(std::string_view text) {
    return {text.begin(), text.end()};
}

IkeTunnel tunnel() {
    IkeTunnel made{.authentication = IkeAuthentication::sharedSecretAndXauth, .lifetime = std::chrono::hours(24)};
    made.phase1 = {{IkeCipher::tripleDes}, {IkeCipher::aes, 32}};
    made.phase2 = {{EspCipher::tripleDes, 0, IpsecHash::sha1}, {.keyBytes = 16, .compression = true}};
    return made;
}

TEST(IsakmpReader, ReadsWhatTheWriterWrites) {
    const Payloads payloads{
        phase1SaPayload(tunnel()),
        KeyPayload{octets("key")},
        IdPayload{3, 17, 500, octets("anna")},
        CertificatePayload{.data = octets("der")},
        CertificateRequestPayload{},
        HashPayload{octets("hash")},
        SignaturePayload{octets("signature")},
        NoncePayload{octets("nonce")},
        NotifyPayload{.type = INITIAL_CONTACT, .spi = Octets(16, 7), .data = octets("data")},
        DeletePayload{.protocol = 3, .spis = {Octets(4, 1), Octets(4, 2)}},
        VendorIdPayload{octets("vendor")},
        ConfigurationPayload{1, 99, {DataAttribute::ofBasic(16520, 1), {7, false, {}}}},
        NatDiscoveryPayload{octets("rfc")},
        NatDiscoveryPayload{octets("draft"), true},
        NatAddressPayload{false, octets("address")},
    };
    const Octets written = bodyOctets(payloads);
    const Octets padded = OctetWriter().append(written).zeros(7).take();
    const ReadBody read = readBody(SA_PAYLOAD, padded);
    ASSERT_TRUE(read.body);
    EXPECT_EQ(read.body->payloads, payloads);
    EXPECT_EQ(read.body->firstSa, contentOctets(payloads[0]));
    EXPECT_EQ(Octets(written.end() - read.body->afterFirst.size(), written.end()), read.body->afterFirst);
    for (size_t length = 0; length < written.size(); length++)
        EXPECT_FALSE(readBody(SA_PAYLOAD, OctetView(written).first(length)).body) << length;
}

TEST(IsakmpReader, BelievesNoLength) {
    const auto error = [](uint8_t first, std::initializer_list<uint8_t> body) {
        return readBody(first, Octets(body)).error;
    };
    EXPECT_EQ(error(99, {0, 0, 0, 4}), INVALID_PAYLOAD_TYPE);
    EXPECT_EQ(error(NONCE_PAYLOAD, {0, 0, 0, 3}), INVALID_PAYLOAD_TYPE);
    EXPECT_EQ(error(NONCE_PAYLOAD, {0, 0, 0, 5}), INVALID_PAYLOAD_TYPE);
    EXPECT_EQ(error(DELETE_PAYLOAD, {0, 0, 0, 12, 0, 0, 0, 1, 3, 0, 255, 255}), INVALID_PAYLOAD_TYPE);
    EXPECT_EQ(error(DELETE_PAYLOAD, {0, 0, 0, 15, 0, 0, 0, 1, 3, 4, 0, 1, 9, 9, 9}), INVALID_PAYLOAD_TYPE);
    EXPECT_EQ(error(NOTIFY_PAYLOAD, {0, 0, 0, 12, 0, 0, 0, 1, 3, 4, 0, 1}), INVALID_PAYLOAD_TYPE)
        << "its SPI lies outside";
    EXPECT_EQ(error(ID_PAYLOAD, {0, 0, 0, 6, 1, 0}), INVALID_PAYLOAD_TYPE);
    EXPECT_EQ(readBody(NONCE_PAYLOAD, bodyOctets(Payloads(25, NoncePayload{}))).error, UNSUPPORTED_EXCHANGE_TYPE);
}

TEST(Phase1Proposal, TakesTheFirstThatBothHave) {
    const IkeTunnel own = tunnel();
    SaPayload sa = phase1SaPayload(own);
    std::vector<Transform>& transforms = sa.proposals[0].transforms;
    ASSERT_EQ(transforms.size(), 2u);
    std::swap(transforms[0], transforms[1]);
    EXPECT_EQ(agreeOnPhase1(sa, own, IkeRole::initiator)->proposal, own.phase1[1]) << "the gateway's order counts";
    EXPECT_EQ(agreeOnPhase1(sa, own, IkeRole::initiator)->lifetime, (Lifetime{86400, 0}));
    EXPECT_FALSE(agreeOnPhase1(sa, own, IkeRole::responder)) << "XAUTH has another number for each end";

    const auto changed = [&](auto change) {
        SaPayload other = phase1SaPayload(own);
        other.proposals[0].transforms = {transforms[0]};
        change(other.proposals[0].transforms[0].attributes);
        return agreeOnPhase1(other, own, IkeRole::initiator).has_value();
    };
    constexpr uint16_t CIPHER = 1, GROUP = 4, PRIME = 6, KEY_BITS = 14;
    EXPECT_TRUE(changed([](DataAttributes& all) { all.push_back({PRIME, false, Octets(128, 1)}); })) << "passed over";
    EXPECT_FALSE(changed([](DataAttributes& all) { all.push_back(DataAttribute::ofBasic(KEY_BITS, 8191)); }));
    EXPECT_FALSE(changed([](DataAttributes& all) { all.push_back(DataAttribute::ofBasic(CIPHER, 5)); }));
    EXPECT_FALSE(changed(
        [](DataAttributes& all) { std::erase_if(all, [](const DataAttribute& one) { return one.type == GROUP; }); }));
}

TEST(Phase2Proposal, AgreesOnAllProtocolsOrNone) {
    const auto own = proposalsFrom(0, tunnel().phase2);
    const std::vector<Phase2Proposal> offers = tunnel().phase2;
    SaPayload sa = phase2SaPayload(offers, UDP_TUNNEL, 0x01020304);
    ASSERT_EQ(sa.proposals.size(), 3u);
    EXPECT_EQ(sa.proposals[1].number, sa.proposals[2].number) << "ESP and compression belong together";

    const auto agree = [&] { return agreeOnPhase2(sa, offers, IkeRole::initiator); };
    EXPECT_EQ(agree()->proposal, offers[0]);
    sa.proposals.erase(sa.proposals.begin());
    EXPECT_EQ(agree()->proposal, offers[1]);
    EXPECT_EQ(agree()->spis.size(), 2u);
    EXPECT_EQ(agree()->encapsulation, UDP_TUNNEL);

    constexpr uint16_t GROUP = 3;
    sa.proposals[0].transforms[0].attributes.push_back(DataAttribute::ofBasic(GROUP, 5));
    EXPECT_FALSE(agree()) << "the gateway may not change the group";
    EXPECT_EQ(agreeOnPhase2(sa, offers, IkeRole::responder)->proposal.group, 5) << "unless it has begun";
    sa.proposals[0].transforms[0].attributes.pop_back();
    sa.proposals.pop_back();
    EXPECT_FALSE(agree()) << "compression is missing";
    EXPECT_EQ(own.size(), 2u);
}

TEST(Phase1Keys, AvoidsWeakKeysOfDes) {
    Octets material(20, 0);
    EXPECT_FALSE(ike_des_pick_key(material));
    material[8] = 0x54;
    EXPECT_EQ(ike_des_pick_key(material), (Octets{1, 1, 1, 1, 1, 1, 1, 0x54})) << "with odd parity";
}

TEST(ConfigurationRecord, TakesWhatEachGatewayLends) {
    IkeCfgRecord record;
    const auto add = [&](uint16_t type, Octets value, GatewayVendor vendor = GatewayVendor::vovora) {
        addToRecord(record, {type, false, std::move(value)}, vendor);
    };
    add(INTERNAL_ADDRESS, {10, 0, 0, 5});
    add(INTERNAL_ADDRESS, {10, 0, 0});
    for (uint8_t server = 1; server < 8; server++)
        add(INTERNAL_DNS, {10, 0, 0, server});
    add(VOVORA_KEEP_ALIVE, {0, 0, 0, 90});
    add(VOVORA_NAT_KEEP_ALIVE, {0, 0, 0, 25});
    add(VOVORA_DOMAIN, octets("example.org"));
    EXPECT_EQ(record.address, 0x0A000005u);
    EXPECT_EQ(record.dnsServers.size(), 5u);
    EXPECT_EQ(record.keepAlive.count(), 60);
    EXPECT_EQ(record.natKeepAlive.count(), 25);
    EXPECT_EQ(record.domain, "example.org");
}

TEST(DistinguishedName, IsPutInOrder) {
    const auto der = pkiASCIItoDER("o=Corp,cn=gw1");
    ASSERT_TRUE(der);
    const std::string text(der->begin(), der->end());
    EXPECT_LT(text.find("gw1"), text.find("Corp"));
    EXPECT_LT(text.find("Corp"), text.find("us"));
    EXPECT_EQ(pkiASCIItoDER("o=Corp"), (Octets{0x30, 0}));
}

TEST(IkeSecret, IsHexadecimalWithoutAVendor) {
    EXPECT_EQ(ikeSecret(GatewayVendor::none, "aB01"), (Octets{0xAB, 1}));
    EXPECT_EQ(ikeSecret(GatewayVendor::none, "xyz"), std::nullopt);
    EXPECT_EQ(ikeSecret(GatewayVendor::none, std::string(65, '1')), std::nullopt);
    EXPECT_EQ(ikeSecret(GatewayVendor::other, std::string(65, '1')), octets(std::string(65, '1')));
}

}  // namespace
