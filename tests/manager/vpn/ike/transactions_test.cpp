/*
 * Checks how the phone handles single transaction exchanges, without an engine, a network or a
 * clock. The fixture holds an SA with made-up phase 1 keys. A test wraps the gateway's attributes
 * with fromGateway(), passes them to a transaction object, and unwraps the phone's reply with
 * contentOf(). Both helpers write the payloads to octets and parse them again, so the message
 * writer and reader take part in each test.
 */
#include "manager/vpn/ike/exchanges/transactions.h"

#include <gtest/gtest.h>

#include "manager/vpn/ike/exchanges/configurationRecord.h"
#include "manager/vpn/ike/keys/messageHash.h"
#include "manager/vpn/ike/message/isakmpReader.h"
#include "manager/vpn/ike/message/isakmpWriter.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

enum Kind : uint8_t { REQUEST = 1, REPLY, SET, ACKNOWLEDGE };

class Transactions : public testing::Test {
protected:
    // Sets the keys by hand, as if phase 1 had ended. Both directions are hashed with them, so
    // their value does not matter.
    Transactions() { sa.keys = Phase1Keys{.agreed = sa.tunnel.phase1[0], .skeyidA = Octets(20, 2)}; }

    // withHash() puts the hash payload first. Its type is passed to readBody() separately because
    // the octets of a body do not tell the type of their first payload; in a message, the ISAKMP
    // header does.
    IsakmpBody fromGateway(const ConfigurationPayload& content) const {
        const Payloads proven = withHash(*sa.keys, ID, {content});
        return *readBody(payloadTypeOf(proven[0]), bodyOctets(proven)).body;
    }
    // Returns the content of the phone's response, which must be authenticated, too.
    ConfigurationPayload contentOf(const Payloads& answer) const {
        const ReadBody read = readBody(payloadTypeOf(answer.at(0)), bodyOctets(answer));
        EXPECT_TRUE(isAuthenticated(*sa.keys, ID, *read.body));
        return *firstOf<ConfigurationPayload>(read.body->payloads);
    }

    // The message ID goes into the hash, so the transaction and both helpers must use the same
    // one.
    static constexpr uint32_t ID = 5;
    IsakmpSa sa{.tunnel = tunnelTo(GATEWAY)};
};

TEST_F(Transactions, AsksForTheUserAndTellsTheVerdict) {
    GatewayTransaction transaction(sa, ID);
    constexpr uint16_t UNKNOWN = 77;
    const ConfigurationPayload request{
        REQUEST, 9, {DataAttribute::ofBasic(XAUTH_TYPE, 0), {XAUTH_USER_NAME, false, {}}, {UNKNOWN, false, {1}}}};
    auto question = transaction.handle(fromGateway(request)).xauthRequest;
    ASSERT_TRUE(question);
    // The question shows all three requested attributes, but the reply is prepared with only the
    // two that the phone knows. Index 1 is therefore the user name.
    EXPECT_EQ(question->requested.size(), 3u);
    ASSERT_EQ(question->reply.size(), 2u);
    question->reply[1].value = {'a', 'n', 'n', 'a'};
    EXPECT_EQ(contentOf(transaction.xauthReply(*question)),
              (ConfigurationPayload{
                  REPLY, 9, {DataAttribute::ofBasic(XAUTH_TYPE, 0), {XAUTH_USER_NAME, false, {'a', 'n', 'n', 'a'}}}}));

    // Either verdict is acknowledged in the same way: with the gateway's identifier 8, a status of
    // 0 and without the unknown attribute. Only xauthPassed differs.
    for (const uint16_t status : {1, 0}) {
        const auto verdict = GatewayTransaction(sa, ID).handle(
            fromGateway({SET, 8, {DataAttribute::ofBasic(XAUTH_STATUS, status), {UNKNOWN, false, {1}}}}));
        EXPECT_EQ(verdict.xauthPassed, status == 1);
        EXPECT_EQ(contentOf(verdict.reply),
                  (ConfigurationPayload{ACKNOWLEDGE, 8, {DataAttribute::ofBasic(XAUTH_STATUS, 0)}}));
    }

    IsakmpBody forged = fromGateway(request);
    // One flipped bit in the hash is enough for the message to be ignored.
    std::get<HashPayload>(forged.payloads[0]).hash[0] ^= 1;
    EXPECT_EQ(GatewayTransaction(sa, ID).handle(forged).progress, ExchangeResult::Progress::ignored);
}

TEST_F(Transactions, TellsWhatThePhoneIs) {
    const auto answer = GatewayTransaction(sa, ID).handle(
        fromGateway({REQUEST, 9, {{APPLICATION_VERSION, false, {}}, {VOVORA_VERSION, false, {}}}}));
    const ConfigurationPayload info = contentOf(answer.reply);
    ASSERT_EQ(info.attributes.size(), 2u);
    for (const DataAttribute& fact : info.attributes)
        EXPECT_EQ(fact.value.size(), 50u);
    EXPECT_EQ(textOf(info.attributes[0].value).substr(0, 12), "Velor Farlin");
    // The comparison includes the blanks that pad the text to 50 characters.
    EXPECT_EQ(textOf(info.attributes[1].value), "        VELOR   2.8.253 Farlink for 28xx          ");
}

TEST_F(Transactions, AsksEachGatewayWhatItLends) {
    sa.tunnel.vendor = GatewayVendor::checkpoint;
    sa.tunnel.phoneMac = {2, 0, 0, 0, 0, 7};
    ConfigurationRequest request(sa, ID, 0x0A630005);
    const ConfigurationPayload requests = contentOf(request.start().value());
    EXPECT_EQ(requests.attributes[0], (DataAttribute{INTERNAL_ADDRESS, false, {10, 99, 0, 5}}));
    EXPECT_EQ(requests.attributes[8], (DataAttribute{CHECKPOINT_MAC, false, {2, 0, 0, 0, 0, 7}}));
    // The reply carries the identifier of the request it belongs to.
    request.handle(fromGateway({REPLY, requests.identifier, {{INTERNAL_ADDRESS, false, {10, 99, 0, 5}}}}));
    EXPECT_EQ(sa.configuration.value().address, 0x0A630005u);
}

}  // namespace
