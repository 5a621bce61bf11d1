// Fuzzes the handling of messages from gateways.
#include <gtest/gtest.h>

#include "manager/vpn/ike/exchanges/quickMode.h"
#include "manager/vpn/ike/exchanges/transactions.h"
#include "manager/vpn/ike/keys/messageHash.h"
#include "manager/vpn/ike/message/isakmpReader.h"
#include "manager/vpn/ike/message/isakmpWriter.h"
#include "tests/manager/vpn/ike/twoEnds.h"
#include "tests/support/fuzz.h"

namespace {

// The first octet is the type of the first payload.
std::string seed(const Payloads& payloads) {
    const Octets body = bodyOctets(payloads);
    return std::string(1, static_cast<char>(payloadTypeOf(payloads[0]))) + std::string(textOf(body));
}

std::vector<std::string> messagesOfGateways() {
    IkeTunnel tunnel = tunnelTo(GATEWAY);
    tunnel.phase2[0].compression = true;
    const Payload network = IdPayload{.type = 4, .data = Octets(8, 0)};
    const Payload notice = NotifyPayload{.type = 24576, .spi = Octets(4, 1), .data = {0x80, 1, 0, 1, 0x80, 2, 0, 99}};
    return {
        seed({phase1SaPayload(tunnel), KeyPayload{Octets(128, 3)}, NoncePayload{Octets(20, 5)}, IdPayload{.type = 1}}),
        seed({phase2SaPayload(tunnel.phase2, 1, 7), NoncePayload{Octets(20, 5)}, network, network, notice}),
        seed({ConfigurationPayload{1, 9, {{XAUTH_USER_NAME, false, {}}, DataAttribute::ofBasic(XAUTH_TYPE, 0)}}}),
        seed({ConfigurationPayload{3, 9, {{1, false, {10, 0, 0, 1}}, DataAttribute::ofBasic(XAUTH_STATUS, 1)}}}),
        seed({DeletePayload{.protocol = 3, .spis = {Octets(4, 2)}}, notice}),
    };
}

// A message that can be parsed must be the same after it is written and parsed again.
TEST(Fuzz, IsakmpReader) {
    fuzz(messagesOfGateways(), 20000, [](std::string_view message) {
        const ReadBody read = message.empty() ? ReadBody{} : readBody(message[0], octetsOf(message.substr(1)));
        if (!read.body || read.body->payloads.empty())
            return;
        const Octets again = bodyOctets(read.body->payloads);
        ASSERT_EQ(readBody(payloadTypeOf(read.body->payloads[0]), again).body->payloads, read.body->payloads);
    });
}

// Malformed messages from a gateway that has the right keys.
TEST(Fuzz, IkeExchanges) {
    IsakmpSa sa{.tunnel = tunnelTo(GATEWAY)};
    sa.keys = Phase1Keys{.agreed = sa.tunnel.phase1[0], .skeyidD = Octets(20, 1), .skeyidA = Octets(20, 2)};
    TunnelListener listener;
    fuzz(messagesOfGateways(), 5000, [&](std::string_view message) {
        const ReadBody read = message.empty() ? ReadBody{} : readBody(message[0], octetsOf(message.substr(1)));
        if (!read.body || read.body->payloads.empty())
            return;
        const Payloads proven = withHash(*sa.keys, 5, read.body->payloads);
        const IsakmpBody body = *readBody(payloadTypeOf(proven[0]), bodyOctets(proven)).body;
        QuickMode(sa, 5, listener).handle(body);
        QuickMode begun(sa, 5, listener, EVERYTHING, 0);
        begun.start();
        begun.handle(body);
        GatewayTransaction(sa, 5).handle(body);
        ConfigurationRequest(sa, 5, 0).handle(body);
    });
}

// Messages from attackers who have seen all previous messages.
TEST(Fuzz, IkeEngine) {
    TwoEnds ends;
    std::vector<std::string> heard;
    ends.passes = [&](const Packet& packet) {
        heard.emplace_back(textOf(packet.octets));
        return true;
    };
    ASSERT_TRUE(ends.connect());
    ends.passes = [](const Packet&) { return true; };
    fuzz(heard, 5000, [&](std::string_view message) {
        const OctetView octets = octetsOf(message);
        ends.deliver({{.localAddress = GATEWAY, .gateway = PHONE}, {octets.begin(), octets.end()}});
        ends.run(std::chrono::milliseconds(100));
        ASSERT_TRUE(ends.phone.engine.status().info);
    });
    EXPECT_TRUE(ends.phone.listener.told().ended.empty());
    EXPECT_TRUE(ends.phone.engine.status().info);
}

}  // namespace
