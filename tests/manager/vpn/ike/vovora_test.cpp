// Tests the messages for Vovora's gateways octet by octet, since there is no such gateway to test with.
#include "manager/vpn/ike/exchanges/vovora.h"

#include <gtest/gtest.h>

#include "manager/vpn/ike/message/isakmpWriter.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "platform/octets/octetWriter.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

IkeTunnel tunnel() {
    IkeTunnel made = tunnelTo(GATEWAY);
    made.vendor = GatewayVendor::vovora;
    return made;
}

TEST(Vovora, HearsWhoThePhoneIs) {
    const Octets offer = contentOctets(phase1SaPayload(tunnel()));
    EXPECT_EQ(Octets(offer.end() - 4, offer.end()), Octets(4, 0xFF));

    const IsakmpSa sa{.tunnel = tunnel(), .path = {PHONE, 2070, GATEWAY, 500}, .natOffers = {.onSamePort = true}};
    const Payloads ids = vovoraVendorIds(sa);
    ASSERT_EQ(ids.size(), 2u);
    EXPECT_EQ(contentOctets(ids[0]), (Octets{'B', 'N', 'E', 'C', 0, 0, 0, 0}));
    const Octets ends{10, 1, 1, 10, 0x08, 0x16, 10, 1, 1, 1, 0x01, 0xF4};
    EXPECT_EQ(contentOctets(ids[1]), OctetWriter().text("NaT-SI").append(digest(IkeHash::sha1, {ends})).take());
}

TEST(Vovora, GetsAnOfferOfNothingToStayAwake) {
    const Octets message = bodyOctets(vovoraKeepAlivePayloads());
    ASSERT_EQ(message.size(), 48u);
    // The first payload announces an SA payload (type 1) and is 16 octets long; its content is not
    // compared.
    EXPECT_EQ(Octets(message.begin(), message.begin() + 4), (Octets{1, 0, 0, 16}));
    // The lengths are nested: the SA payload of 32 octets holds 12 of its own and a proposal of
    // 20, which in turn holds a transform of 8. With the first payload this makes 16 + 32 = 48.
    EXPECT_EQ(Octets(message.begin() + 16, message.end()), (Octets{0, 0, 0, 32, 0, 0, 0, 1, 0, 0, 0, 1,  //
                                                                   0, 0, 0, 20, 1, 0, 4, 1, 0, 0, 0, 0,  //
                                                                   0, 0, 0, 8,  1, 0, 0, 0}));
}

TEST(Vovora, SaysWhyItRefuses) {
    const auto outcome = [](uint16_t type, Octets data) {
        // A notification that vovoraRefusal() cannot interpret yields a default outcome.
        return vovoraRefusal({.type = type, .data = std::move(data)}).value_or(Phase1Outcome{});
    };
    EXPECT_EQ(outcome(NO_PROPOSAL_CHOSEN, {0, 0, 1, 0xB6, 0, 7, 0, 5}).wantedGroup, 5);
    // Without data the type alone decides: this one stands for a refused password,
    // AUTHENTICATION_FAILED for a general failure.
    EXPECT_EQ(outcome(NO_PROPOSAL_CHOSEN, {}).result, Phase1Result::passwordRefused);
    EXPECT_EQ(outcome(AUTHENTICATION_FAILED, {0, 0, 0, 0xF1, 10, 1, 1, 2}).redirectedTo, 0x0A010102u);
    // The address is cut off after its first octet, so no redirection may be reported.
    EXPECT_EQ(outcome(AUTHENTICATION_FAILED, {0, 0, 0, 0xF1, 10}).redirectedTo, 0u);
    EXPECT_EQ(outcome(AUTHENTICATION_FAILED, {}).result, Phase1Result::failed);
}

}  // namespace
