#include "manager/vpn/ike/engine/ikeTrace.h"

#include <gmock/gmock.h>

#include "manager/vpn/ike/proposals/phase2Proposal.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

TEST(IkeTrace, ReadsOffersAndKeepsSecrets) {
    const IkeTunnel tunnel = tunnelTo(GATEWAY);
    const Octets secret{'s', 'e', 's', 'a', 'm'};
    const Payloads payloads{phase1SaPayload(tunnel), phase2SaPayload(tunnel.phase2, TUNNEL, 0x1000),
                            IdPayload{.type = 4, .data = {10, 0, 0, 0, 255, 0, 0, 0}}, KeyPayload{secret},
                            ConfigurationPayload{.kind = 2, .attributes = {{XAUTH_USER_PASSWORD, false, secret}}}};
    EXPECT_THAT(readableLines(payloads),
                testing::ElementsAre("SA, SA, identity 10.0.0.0/255.0.0.0, key, settings given",
                                     "    offer 1.1: AES, 128 bits, SHA-1, group 2, PSK, for ever",
                                     "    offer 1.1: ESP with AES, tunnel, SHA-1, 128 bits, 3600 s"));
}

}  // namespace
