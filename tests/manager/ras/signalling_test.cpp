#include <gmock/gmock.h>
#include <sys/socket.h>

#include "manager/ras/h235/ekeCryptoSession.h"
#include "manager/ras/link/serverData.h"
#include "manager/ras/link/signallingChannel.h"
#include "manager/ras/nsdMessage.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/q931/q931Coding.h"
#include "platform/network/tcpStream.h"
#include "tests/manager/ras/hexOctets.h"

namespace {

using H225Q931CallControl::Payload;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

// Stands in for a key exchange: both sides know the key.
class KeyedSession : public ICryptoSession {
public:
    static inline const CryptoKey KEY{std::vector<uint8_t>(20, 7)};

    KeyedSession() : ICryptoSession("201", "1234") {}
    Type sessionType() const override { return DH_EKE; }
    bool rekey(const SessionMaterial&) override { return true; }
    std::shared_ptr<const ICVProcessor> icvProcessor() const override { return std::make_shared<ICVProcessor>(KEY); }
    std::shared_ptr<const AESEncrypter> encrypter() const override { return std::make_shared<AESEncrypter>(KEY); }
    std::vector<uint8_t> sessionId() const override { return {1, 2, 3}; }
    bool hasSessionId(std::span<const uint8_t>) const override { return true; }
    void setSessionId(std::span<const uint8_t>) override {}
};

const std::vector<uint8_t> OFF_HOOK = fromHex("05 38 00 80 02");

class Signalling : public testing::Test {
protected:
    void connect(TpktFormat format = TpktFormat::Plain) {
        int ends[2];
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
        socket = std::make_shared<CCcmsSocket>(std::make_unique<TcpStream>(Descriptor(ends[0])), format);
        server = std::make_unique<TcpStream>(Descriptor(ends[1]));
    }

    void setUp(std::optional<TtsAnnouncement> tts = {}) {
        connect();
        CDSIPAddress local;
        local.setIPAddress("10.1.2.3");
        ASSERT_TRUE(channel.setUp(socket, local, {{0x01}}, tts));
    }

    Q931Indication serverSends(Q931Type type, h225::MessageBody body) {
        return channel.handle({Q931Call::CALL_REFERENCE, true, type, {}, {{{std::move(body)}}}});
    }
    Q931Indication serverConnects() { return serverSends(Q931Type::CONNECT, h225::Connect_UUIE{}); }

    // Returns the frame without its header, or an empty vector if none was sent.
    std::vector<uint8_t> sent() {
        std::array<uint8_t, 4> header{};
        server->receiveExactly(header, NO_WAIT);
        std::vector<uint8_t> message(std::max(header[2] * 256 + header[3] - 4, 0));
        server->receiveExactly(message, NO_WAIT);
        return message;
    }

    static h225::H323_UU_PDU pduOf(const std::vector<uint8_t>& octets) {
        Q931Message message;
        EXPECT_EQ(q931_parse_message(octets, message), stackSuccess);
        return message.userInformation.value().h323_uu_pdu;
    }

    std::optional<DisconnectReason> lossAfter(TpktFormat format, const std::string& octets) {
        connect(format);
        server->sendAll(fromHex(octets), 1s);
        server.reset();
        for (;;)
            if (const auto received = socket->receive(); std::holds_alternative<DisconnectReason>(received))
                return std::get<DisconnectReason>(received);
    }

    SignallingChannel channel;
    std::shared_ptr<CCcmsSocket> socket;
    std::unique_ptr<TcpStream> server;
};

TEST_F(Signalling, CarriesStimuliOnlyBetweenConnectAndARefusalOfMedia) {
    EXPECT_FALSE(channel.sendInformation(OFF_HOOK, Payload::stimuli));
    setUp();
    EXPECT_THAT(toHex(sent()), testing::StartsWith("08 02 12 34 05 04 03 80 90 A2 7E"));
    EXPECT_FALSE(channel.sendInformation(OFF_HOOK, Payload::stimuli));
    EXPECT_EQ(serverSends(Q931Type::CONNECT, h225::Facility_UUIE{}), Q931Indication::NONE);

    EXPECT_EQ(serverConnects(), Q931Indication::CONNECT);
    EXPECT_EQ(serverConnects(), Q931Indication::NONE);
    ASSERT_TRUE(channel.sendInformation(OFF_HOOK, Payload::stimuli));
    EXPECT_THAT(toHex(sent()), testing::AllOf(testing::StartsWith("08 02 12 34 7B 7E"),
                                              EndsWith("09 60 86 48 01 BC FD 3C 01 0C 05 05 38 00 80 02")));

    channel.refuseMedia({{0x01}});
    EXPECT_TRUE(std::holds_alternative<h225::Facility_UUIE>(pduOf(sent()).h323_message_body));
    EXPECT_FALSE(channel.sendInformation(OFF_HOOK, Payload::stimuli));
    EXPECT_EQ(serverConnects(), Q931Indication::CONNECT);
    EXPECT_TRUE(channel.sendInformation(OFF_HOOK, Payload::stimuli));

    channel.close();
    EXPECT_EQ(serverSends(Q931Type::INFORMATION, h225::MessageBody::empty), Q931Indication::NONE);
    channel.resume(socket);
    EXPECT_EQ(serverSends(Q931Type::INFORMATION, h225::MessageBody::empty), Q931Indication::INFORMATION);
}

TEST_F(Signalling, SignsNumbersAndEncryptsUnderAKeyExchange) {
    channel.setSession(std::make_shared<KeyedSession>());
    setUp(TtsAnnouncement{.moduleId = 0x10002, .isOffHookInCall = true});
    serverConnects();
    channel.sendInformation(OFF_HOOK, Payload::stimuli);

    for (const std::string sequence : {"00 00 00 00", "00 00 00 01"}) {
        const std::vector<uint8_t> octets = sent();
        const h225::H323_UU_PDU pdu = pduOf(octets);
        const bool isSetup = !pdu.nonStandardControl;
        ASSERT_EQ(pdu.genericData->size(), isSetup ? 2u : 1u);
        h235::ClearToken token;
        const auto& raw = std::get<asn1::OctetString>(*pdu.genericData->front().parameters->front().content);
        ASSERT_EQ(asn1_decode_pdu(raw, token), stackSuccess);
        const auto element = [&](size_t i) { return std::get<asn1::OctetString>(*token.profileInfo->at(i).element); };
        EXPECT_EQ(toHex(element(0)), sequence);
        EXPECT_EQ(ICVProcessor(KeyedSession::KEY).AuthenticateICV(octets, element(1)), ICVProcessor::SUCCESS);
        EXPECT_EQ(toHex(element(2)), "01 02 03");
        if (isSetup)
            continue;
        EXPECT_THAT(toHex(octets), Not(HasSubstr(toHex(OFF_HOOK))));
        auto control =
            std::get<nsd::PrivateControl>(*NsdMessage::fromNonStandard(pdu.nonStandardControl->front())->decode());
        AESEncrypter(KeyedSession::KEY, AESEncrypter::SERVER).decryptWithIV(control.encryptedData, *control.initVect);
        EXPECT_EQ(control.encryptedData, OFF_HOOK);
    }
}

TEST_F(Signalling, TellsABadFrameFromAnOrderlyEnd) {
    using enum TpktFormat;
    EXPECT_EQ(lossAfter(Plain, "03 00 00 05 AA 03 00 00 06 BB"), DisconnectReason::closedGracefully);
    EXPECT_EQ(lossAfter(Plain, "03 00 00 04"), DisconnectReason::badFrame);
    EXPECT_EQ(lossAfter(Plain, "02 00 00 05 AA"), DisconnectReason::badFrame);
    EXPECT_EQ(lossAfter(Plain, "03 00 FF FF AA"), DisconnectReason::badFrame);
    EXPECT_EQ(lossAfter(WithKind, "03 00 00 06 03 AA"), DisconnectReason::badFrame);
}

TEST_F(Signalling, GivesUpAServerThatNeverReads) {
    connect(TpktFormat::WithKind);
    EXPECT_FALSE(socket->send(TpktKind::Q931, std::vector<uint8_t>(3067)));
    int taken = 0;
    while (socket->send(TpktKind::Q931, std::vector<uint8_t>(3066)))
        ++taken;
    EXPECT_GT(taken, 0);
    EXPECT_EQ(std::get<DisconnectReason>(socket->receive()), DisconnectReason::broken);
}

// --- Contents of Information messages ---

h225::NonStandardParameter stimuli(std::vector<uint8_t> frame) {
    return {identifiers::stimulusData, std::move(frame)};
}

h225::NonStandardParameter message(const nsd::NonStandardDataMessage& content) {
    return {identifiers::signallingNonStandardData, *NsdMessage::encode(content)};
}

nsd::EncryptedMessage encrypted(std::vector<uint8_t> octets) {
    const auto iv = *AESEncrypter(KeyedSession::KEY, AESEncrypter::SERVER).encryptWithTimeIV(octets);
    return {identifiers::integrityToken, octets, asn1::OctetString(iv.begin(), iv.end())};
}

ServerData read(std::vector<h225::NonStandardParameter> elements, const ICryptoSession* session = nullptr) {
    return readServerData({.nonStandardControl = std::move(elements)}, session);
}

TEST(ServerData, EndsAtARequestOrAtWhatIsDamaged) {
    const h225::NonStandardParameter foreign{asn1::ObjectIdentifier{1, 2, 3}, {9}};
    const ServerData data =
        read({stimuli({1}), foreign, stimuli({2}), message(nsd::MaintAdmin{uint16_t{3}}), stimuli({3})});
    EXPECT_THAT(data.frames, ElementsAre(ElementsAre(1), ElementsAre(2)));
    EXPECT_TRUE(data.request);

    const ServerData damaged = read({{identifiers::signallingNonStandardData, {}}, stimuli({1})});
    EXPECT_TRUE(damaged.refusal);
    EXPECT_TRUE(damaged.frames.empty());
}

TEST(ServerData, TakesOnlyEncryptedStimuliUnderAKeyExchange) {
    const KeyedSession session;
    const auto secret = message(nsd::PrivateControl{encrypted({1, 2})});
    const ServerData data = read({secret, stimuli({3}), secret}, &session);
    EXPECT_THAT(data.frames, ElementsAre(ElementsAre(1, 2)));
    EXPECT_TRUE(data.refusal);
    EXPECT_TRUE(read({secret}).frames.empty());

    const nsd::LoginInfoUpdate update{nsd::NewExtPwd{"202", "4321"}};
    const auto request = read({message(nsd::PrivateNSDM{encrypted(*NsdMessage::encode(update))})}, &session).request;
    EXPECT_EQ(std::get<nsd::NewExtPwd>(std::get<nsd::LoginInfoUpdate>(request.value())).userPassword, "4321");
}

}  // namespace
