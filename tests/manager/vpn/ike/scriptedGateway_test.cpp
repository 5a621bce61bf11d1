// Tests the exchanges after phase 1 with a gateway whose messages the test controls.
#include <gtest/gtest.h>

#include "manager/vpn/ike/exchanges/mainMode.h"
#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/keys/messageHash.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

using namespace std::chrono;

// Plays the gateway by hand. The passes hook catches the phone's messages before they reach the
// engine of ends.gateway, and the test's own messages go onto the same wire, so only the scheduler
// of ends.gateway is in use. meet() has to come first in a test, because say() needs the keys that
// phase 1 puts into m_sa.
class ScriptedGateway : public testing::Test, private IkeTransport {
protected:
    // Runs phase 1.
    void meet(GatewayVendor vendor, IkeAuthentication authentication, bool xauthFollows = false) {
        IkeTunnel tunnel = tunnelTo(GATEWAY);
        tunnel.vendor = vendor;
        tunnel.authentication = authentication;
        tunnel.xauthFollows = xauthFollows;
        m_sa.tunnel = tunnel;
        // The gateway runs the phone's code, which as the responder expects the number after the configured one.
        if (usesXauth(authentication))
            m_sa.tunnel.authentication = static_cast<IkeAuthentication>(static_cast<uint16_t>(authentication) - 1);
        // Returning false for the phone's packets keeps run() from delivering them to
        // ends.gateway, which would answer as well. Packets for PHONE, which send() has queued,
        // pass.
        ends.passes = [this](const Packet& packet) {
            if (packet.path.gateway == GATEWAY)
                handle(packet.octets);
            return packet.path.gateway == PHONE;
        };
        // Hands the filled-in reply to this phone's engine instead of the listener's default,
        // isakmp_answer_xauth(). A test that wants another answer must set it after meet().
        ends.phone.listener.answer = [this](const XauthRequest& request) { ends.phone.engine.sendXauthReply(request); };
        ends.phone.engine.startXauth(1, tunnel, {});
        ends.run(1s);
        ASSERT_TRUE(ends.phone.engine.status().info);
        // From here on, heard lists only what the phone sends after phase 1.
        heard.clear();
    }

    // Sends one payload with its hash under the message ID id, then gives the phone 100 ms of
    // simulated time to react. The runner expects no answer, so it may vanish as soon as the
    // message is on the wire.
    void say(ExchangeType type, uint32_t id, Payload payload) {
        ExchangeRunner(m_sa, type, id, nullptr, ends.gateway.scheduler(), *this)
            .send(withHash(*m_sa.keys, id, {std::move(payload)}), ExchangeRunner::Expects::nothing);
        ends.run(100ms);
    }

    // The two cookies serve as the SPI of an ISAKMP SA, so this deletes the SA of phase 1 itself.
    void endPhase1() { say(ExchangeType::informational, 9, DeletePayload{.spis = {cookiesOf(m_sa)}}); }

    TwoEnds ends;
    std::vector<ExchangeType> heard;

private:
    // Records every message of the phone but answers only main mode. Later exchanges stay
    // unanswered unless the test calls say().
    void handle(OctetView message) {
        const IsakmpEnvelope envelope = readEnvelope(message).value();
        heard.push_back(envelope.header.exchange);
        if (envelope.header.exchange != ExchangeType::mainMode)
            return;
        // The responder learns the initiator's cookie from the message, and it must be in place
        // before main mode handles that message.
        m_sa.secrets.initiatorCookie = envelope.header.initiatorCookie;
        if (const auto answer = m_phase1.handle(envelope, message))
            m_phase1.send(answer->reply, ExchangeRunner::Expects::nothing, answer->inClear);
        // The lowered number from meet() applies only to the first message; the rest of main mode
        // runs as with a plain shared secret.
        m_sa.tunnel.authentication = IkeAuthentication::sharedSecret;
    }

    void send(const IkePath& path, OctetView message) override {
        ends.wire.push_back({path, {message.begin(), message.end()}});
    }
    NatOffers natOffers() const override { return {}; }
    uint16_t portWithoutNat() const override { return IKE_PORT; }
    void openTcp(uint32_t, std::function<void(bool)>) override {}
    void closeTcp() override {}

    // Seen from the gateway, so path.gateway is the phone's address. The passes hook and deliver()
    // tell the direction by it.
    IsakmpSa m_sa{.role = IkeRole::responder,
                  .path = {.localAddress = GATEWAY, .gateway = PHONE},
                  .secrets = {.responderCookie = {1}}};
    // Declared after ends and m_sa because its initializer uses both.
    ExchangeRunner m_phase1{m_sa, ExchangeType::mainMode, 0, std::make_unique<MainMode>(m_sa), ends.gateway.scheduler(),
                            *this};
};

constexpr uint8_t REQUEST = 1, SET = 3;
const ConfigurationPayload QUESTION{REQUEST, 1, {{XAUTH_USER_NAME, false, {}}, {XAUTH_USER_PASSWORD, false, {}}}};

TEST_F(ScriptedGateway, AsksTheUserNoMoreWhenItsQuestionComesLate) {
    meet(GatewayVendor::other, IkeAuthentication::sharedSecretAndXauth);
    say(ExchangeType::transaction, 7, QUESTION);
    say(ExchangeType::transaction, 8, ConfigurationPayload{SET, 1, {DataAttribute::ofBasic(XAUTH_STATUS, 1)}});
    // Repeats the first message, with its ID 7, after the verdict has ended the login.
    say(ExchangeType::transaction, 7, QUESTION);
    EXPECT_EQ(ends.phone.listener.told().outcomes.at(0).result, Phase1Result::done);
    EXPECT_EQ(ends.phone.listener.told().questions.size(), 1u);
}

TEST_F(ScriptedGateway, IsGivenUpWhenItDoesNotJudgeTheAnswer) {
    meet(GatewayVendor::other, IkeAuthentication::sharedSecretAndXauth);
    say(ExchangeType::transaction, 7, QUESTION);
    // The phone has answered, but no status follows. The two simulated minutes have to exceed the
    // time that the phone waits for it.
    ends.run(2min);
    ASSERT_EQ(ends.phone.listener.told().outcomes.size(), 1u);
    EXPECT_EQ(ends.phone.listener.told().outcomes[0].result, Phase1Result::failed);
}

TEST_F(ScriptedGateway, IsGivenUpWhenItDoesNotWaitForTheUser) {
    meet(GatewayVendor::other, IkeAuthentication::sharedSecretAndXauth);
    // Must follow meet(), which installs a listener that answers. Now the question stays open.
    ends.phone.listener.answer = [](const XauthRequest&) {};
    say(ExchangeType::transaction, 7, QUESTION);
    ends.run(1min);
    endPhase1();
    ASSERT_EQ(ends.phone.listener.told().outcomes.size(), 1u);
    EXPECT_EQ(ends.phone.listener.told().outcomes[0].result, Phase1Result::failed);
}

TEST_F(ScriptedGateway, AsksForAUserOfWhomItsAuthenticationSaysNothing) {
    meet(GatewayVendor::vovora, IkeAuthentication::sharedSecret, true);
    // Phase 1 is complete, but because of xauthFollows the phone holds back the outcome until the
    // gateway has judged the user.
    EXPECT_TRUE(ends.phone.listener.told().outcomes.empty());
    say(ExchangeType::transaction, 7, QUESTION);
    say(ExchangeType::transaction, 8, ConfigurationPayload{SET, 1, {DataAttribute::ofBasic(XAUTH_STATUS, 1)}});
    EXPECT_EQ(ends.phone.listener.told().questions.size(), 1u);
    EXPECT_EQ(ends.phone.listener.told().outcomes.at(0).result, Phase1Result::done);
}

TEST_F(ScriptedGateway, IsNotAskedAgainForWhatItRefuses) {
    meet(GatewayVendor::other, IkeAuthentication::sharedSecret);
    ends.phone.engine.acquire(EVERYTHING);
    say(ExchangeType::informational, 7, NotifyPayload{.type = INVALID_ID_INFORMATION});
    ASSERT_EQ(ends.phone.listener.told().agreed.size(), 1u);
    // The refusal ends only the request for SAs, which is reported as not installed. The SA of
    // phase 1 stays up.
    EXPECT_FALSE(ends.phone.listener.told().agreed[0].second);
    EXPECT_TRUE(ends.phone.engine.status().info);
}

// The gateway may lock a user's account after too many rejected passwords.
TEST_F(ScriptedGateway, GetsAPasswordThatItHasRefusedOnlyNowAndThen) {
    meet(GatewayVendor::other, IkeAuthentication::sharedSecretAndXauth);
    ends.phone.listener.wanted = {EVERYTHING};
    say(ExchangeType::transaction, 7, QUESTION);
    say(ExchangeType::transaction, 8, ConfigurationPayload{SET, 1, {DataAttribute::ofBasic(XAUTH_STATUS, 0)}});
    ASSERT_EQ(ends.phone.listener.told().outcomes.at(0).result, Phase1Result::passwordRefused);
    heard.clear();
    // Urges the phone to connect and tells whether anything has reached the gateway since heard
    // was last cleared.
    const auto isCalled = [this] {
        ends.phone.engine.renew();
        ends.phone.engine.acquire(EVERYTHING);
        ends.run(1s);
        return !heard.empty();
    };
    // Right after the refusal the phone must stay silent, yet report the request as failed instead
    // of leaving it open.
    EXPECT_FALSE(isCalled());
    EXPECT_FALSE(ends.phone.listener.told().agreed.back().second) << "its user has to be asked";
    ends.run(LOGIN_INTERVAL);
    EXPECT_TRUE(isCalled());
}

TEST_F(ScriptedGateway, HearsThatThePhoneIsAwake) {
    meet(GatewayVendor::vovora, IkeAuthentication::sharedSecret);
    // A proposal without transforms offers nothing to agree on. The phone must reply with exactly
    // one informational message and no quick mode.
    const SaPayload unreadable{.proposals = {{.transforms = {}}}};
    say(ExchangeType::quickMode, 9, unreadable);
    EXPECT_EQ(heard, std::vector{ExchangeType::informational});
}

}  // namespace
