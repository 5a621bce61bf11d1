// Decodes every call signalling message of the phone with tshark.
#include <gtest/gtest.h>

#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/srtp.h"
#include "platform/h323/q931/q931Call.h"
#include "platform/h323/q931/q931Coding.h"
#include "tests/platform/h323/network/capture.h"
#include "tests/platform/h323/phoneRequests.h"

namespace {
using asn1::NumberAlternative;
using h245::AudioCapability;
using phoneRequests::encoded;
using phoneRequests::Octets;

// expectRead passes this limit to q931_build_message, so a Setup that outgrows it fails the test
// and prints its size.
constexpr std::size_t MAX_MESSAGE_LENGTH = 3066;  // the limit for a frame over TLS
// The text form of the sixteen octets that the fixture stores in call.callIdentifier: 1, 2, 3, 4
// become 01020304, and the closing 127, 0, 0, 1 become 7f000001. Change both together.
constexpr char CALL[] = "01020304-0506-1008-090a-0b0c7f000001";

// The order matters, since the Setup test lists the codec numbers in this sequence: 5, 3, 1, 15,
// 11, 14 and 20. The number of codecs also enters its counts: 7 codecs with 3 kinds of protection
// make 21 offers.
std::vector<AudioCapability> codecs() {
    const h245::GenericCapability g726{
        .capabilityIdentifier = identifiers::g726,
        .maxBitRate = 320,
        .collapsing = {{{std::uint8_t{1}, NumberAlternative{h245::ParameterValue::unsignedMin, 480}}}}};
    return {NumberAlternative{AudioCapability::g722_64k, 60},
            NumberAlternative{AudioCapability::g711Ulaw64k, 60},
            NumberAlternative{AudioCapability::g711Alaw64k, 60},
            NumberAlternative{AudioCapability::g729AnnexAwAnnexB, 6},
            NumberAlternative{AudioCapability::g729AnnexA, 6},
            NumberAlternative{AudioCapability::g729wAnnexB, 6},
            g726};
}

h245::DataType withSrtp(const AudioCapability& audio) {
    const srtp::SrtpCryptoCapability suites = {
        {.cryptoSuite = identifiers::srtpAes128Hmac80, .sessionParams = {{.unencryptedSrtcp = true}}}};
    const h245::GenericCapability capability{.capabilityIdentifier = identifiers::srtpCapability,
                                             .nonCollapsing = {{{std::uint8_t{1}, encoded(suites)}}}};
    return h245::H235Media{{.genericH235SecurityCapability = capability}, audio};
}

h245::DataType withAes(const AudioCapability& audio) {
    return h245::H235Media{{.encryptionCapability = {{identifiers::aes128CounterMode}}}, audio};
}

// Relies on the conversion from a codec to a data type. It exists as a function so that it has the
// same signature as withSrtp and withAes and can stand beside them in the list that beginSetup
// loops over.
h245::DataType plain(const AudioCapability& audio) {
    return audio;
}

// Adds a channel for each direction.
template <class Address>
void offer(h225::FastStart& channels, const h245::DataType& dataType, Address address) {
    // The transmit channel describes its media in the forward parameters and names no address. Its
    // number is one more than the channels already in the list, so a list that starts empty is
    // numbered from 1 without gaps.
    h245::OpenLogicalChannel transmit;
    transmit.forwardLogicalChannelNumber = channels.size() + 1;
    transmit.forwardLogicalChannelParameters = {
        dataType,
        h245::H2250LogicalChannelParameters{.nonStandard = {{{identifiers::layer3Parameters, {}}}}, .sessionID = 1}};
    channels.push_back(encoded(transmit));

    h245::H2250LogicalChannelParameters parameters{.sessionID = 1};
    parameters.mediaChannel = h245::UnicastAddress(address);
    parameters.mediaGuaranteedDelivery = false;
    // The address was passed by value, so this changes a local copy and the next offer starts from
    // the same port again. With 5000 the media channel gets 5000 and the control channel 5001.
    ++address.tsapIdentifier;
    parameters.mediaControlChannel = h245::UnicastAddress(address);
    parameters.mediaControlGuaranteedDelivery = false;
    parameters.silenceSuppression = true;
    h245::OpenLogicalChannel receive;
    receive.forwardLogicalChannelNumber = channels.size() + 1;
    // For the receive channel the media moves to the reverse parameters, and the forward direction
    // is declared as null data. One offer therefore shows three data types: for a protected codec
    // 7 from the transmit channel, then 1 and 7 from this one.
    receive.forwardLogicalChannelParameters = {h245::DataType::nullData, h245::ForwardMultiplexParameters::none};
    receive.reverseLogicalChannelParameters = {dataType, parameters};
    channels.push_back(encoded(receive));
}

// begin() places this token, encoded, in the generic data of messages, and the Token test puts the
// same one into a RAS message. The order 7, 6, 5 of its elements is what that test expects to read
// back.
const h235::ClearToken token{
    .tokenOID = identifiers::integrityToken,
    .profileInfo = {{{7, {}, Octets{0, 0, 0, 1}}, {6, {}, Octets(12, 0xF5)}, {5, {}, Octets(9, 0x51)}}}};

// Each test calls begin() or beginSetup() to let the call object fill the message, edits the
// message in place, and then has expectRead() encode it and compare tshark's reading. The call and
// the message are shared by these steps, so a reference from begin() points into the fixture's
// message and not to a copy.
class SignallingCapture : public testing::Test {
protected:
    // The identifier is set before the first request, so that messages carry the one in CALL. The
    // SETUP at the end starts the call; without it the call object refuses requests such as
    // INFORMATION.
    SignallingCapture() {
        EXPECT_TRUE(q931_init_call_object(call));
        call.callIdentifier = {1, 2, 3, 4, 5, 6, 0x10, 8, 9, 10, 11, 12, 127, 0, 0, 1};
        begin(Q931Request::SETUP);
    }

    h225::H323_UU_PDU& begin(Q931Request request) {
        // EXPECT is used because the fatal ASSERT macros need a function that returns void.
        EXPECT_EQ(q931_user_request(call, request, message), stackSuccess);
        h225::H323_UU_PDU& pdu = message.userInformation->h323_uu_pdu;
        // A release complete is returned as the call object built it, without the tunnelling flag
        // and the token that other messages get here.
        if (request == Q931Request::RELEASE_COMPLETE)
            return pdu;
        pdu.h245Tunnelling = false;
        // Assigning replaces the whole list, so the token becomes its first entry. Additions such
        // as the feature in beginSetup must therefore come after begin().
        pdu.genericData = {{identifiers::integrityToken, {{{1u, encoded(token)}}}}};
        return pdu;
    }

    // Proposes every codec with every kind of encryption.
    template <class Address>
    void beginSetup(const Address& address) {
        // May be called repeatedly for the same call, as the Setup test does: a second SETUP
        // request builds the message again.
        h225::H323_UU_PDU& pdu = begin(Q931Request::SETUP);
        q931_alloc_ie(Q931Element::BEARER_CAPABILITY, message) = {0x80, 0x90, 0xA2};
        // The C++ type of each value selects how it is encoded. The 32-bit 0x10002 is what the
        // Setup test finds as h225.number32, in decimal 65538.
        pdu.genericData->push_back(
            {identifiers::ttsFeature, {{{1u, std::uint8_t{1}}, {3u, std::uint32_t{0x10002}}, {4u, true}}}});
        auto& setup = std::get<h225::Setup_UUIE>(pdu.h323_message_body);
        setup.sourceInfo.terminal.emplace();
        // Using the call identifier here too lets the Setup test compare h225.conferenceID and
        // h225.guid with the same constant.
        setup.conferenceID = call.callIdentifier;
        setup.conferenceGoal = h225::ConferenceGoal::callIndependentSupplementaryService;
        setup.mediaWaitForConnect = true;
        setup.canOverlapSend = true;
        // Replaces any list from an earlier call, so the channel numbers start at 1 again.
        setup.fastStart.emplace();
        // Protection is the outer loop and codec the inner one. The values read by tshark thus
        // come in three runs over the codec list: first SRTP, then AES, then plain.
        for (const auto protection : {withSrtp, withAes, plain})
            for (const AudioCapability& codec : codecs())
                offer(*setup.fastStart, protection(codec), address);
    }

    // Takes the expected fields by value because it adds one of its own: the call reference, which
    // is the same for the messages of this fixture. If encoding fails, the ASSERT leaves this
    // function before tshark is run.
    void expectRead(Capture::Fields fields) {
        Octets octets;
        ASSERT_EQ(q931_build_message(message, octets, MAX_MESSAGE_LENGTH), stackSuccess) << octets.size();
        Capture capture;
        capture.addSignalling(octets);
        fields["q931.call_ref"] = "1234";
        capture.expect(fields);
    }

    Q931Call call;
    Q931Message message;
};

TEST_F(SignallingCapture, Setup) {
    // Seven codecs times three kinds of protection. Each offer adds two channels, which gives the
    // 42 entries of fastStart.
    constexpr int OFFERS = 21;
    beginSetup(h245::IpAddress{{127, 0, 0, 1}, 5000});
    // The counts follow from offer(): a codec's value appears in both channels under three
    // protections, so 6 times, and the AES algorithm 7 * 2 = 14 times. For standardOid, SRTP gives
    // its capability twice for each of six codecs (12), then capability and G.726 identifier as a
    // pair twice; AES and plain add the G.726 identifier 4 times. The nonstandard object is in
    // transmit channels alone, hence 21.
    expectRead({
        {"q931.message_type", "0x05"},
        {"q931.information_transfer_rate", "0x10"},
        {"h225.protocolIdentifier", "0.0.8.2250.0.2"},
        {"h225.conferenceID", CALL},
        {"h225.conferenceGoal", "4"},
        {"h225.guid", CALL},
        {"h225.mediaWaitForConnect", "1"},
        {"h225.canOverlapSend", "1"},
        {"h225.h245Tunnelling", "0"},
        {"h225.oid", "2.16.840.1.999100.1.11,2.16.840.1.999100.1.9"},
        {"h225.number32", "65538"},
        {"h225.fastStart", "42"},
        {"h245.dataType", repeated("7,1,7", 14, ",") + "," + repeated("3,1,3", 7, ",")},
        {"h245.audioData", repeated("5,5,3,3,1,1,15,15,11,11,14,14,20,20", 3, ",")},
        {"h245.g711Ulaw64k", repeated("60", 6, ",")},
        {"h245.g729AnnexAwAnnexB", repeated("6", 6, ",")},
        {"h245.maxBitRate", repeated("320", 6, ",")},
        {"h245.unsignedMin", repeated("480", 6, ",")},
        {"h245.algorithm", repeated("1.3.6.1.4.1.32473.1.2", 14, ",")},
        {"h245.standardOid", repeated("0.0.8.235.0.4.90", 12, ",") + "," +
                                 repeated("0.0.8.235.0.4.90,0.0.7.726.1.0", 2, ",") + "," +
                                 repeated("0.0.7.726.1.0", 4, ",")},
        {"h245.object", repeated("2.16.840.1.999100.1.13", OFFERS, ",")},
        {"h245.ip4_network", repeated("127.0.0.1", 2 * OFFERS, ",")},
        {"h245.tsapIdentifier", repeated("5000,5001", OFFERS, ",")},
        {"h245.silenceSuppression", repeated("1", OFFERS, ",")},
    });

    // An IPv6 address has 16 octets where IPv4 has 4, and there are 42 addresses, so this Setup is
    // about 504 octets longer than the one above. It checks that the largest offer still fits into
    // MAX_MESSAGE_LENGTH.
    beginSetup(h245::Ip6Address{{0xFE, 0x80}, 5000});  // the longest message of all
    expectRead({{"h245.ip6_network", repeated("fe80::", 2 * OFFERS, ",")}});
}

// The message body is the empty alternative, number 8 in tshark's output, and the content travels
// as 520 octets of nonstandard control. The single h225.oid is that of the token from begin().
TEST_F(SignallingCapture, Information) {
    h225::H323_UU_PDU& pdu = begin(Q931Request::INFORMATION);
    pdu.h323_message_body = h225::MessageBody::empty;
    pdu.nonStandardControl = {{identifiers::stimulusData, Octets(520, 0x38)}};
    expectRead({
        {"q931.message_type", "0x7b"},
        {"h225.h323_message_body", "8"},
        {"h225.object", "2.16.840.1.999100.1.12"},
        {"data.data", repeated("38", 520)},
        {"h225.oid", "2.16.840.1.999100.1.11"},
    });
}

// In call signalling the token is a plain octet string, which tshark does not decode. As a token of a RAS message it
// does.
TEST_F(SignallingCapture, Token) {
    Capture capture;
    capture.addRas(encoded(h225::RasMessage(h225::UnregistrationConfirm{.requestSeqNum = 1, .tokens = {{token}}})));
    capture.expect(
        {{"h235.elementID", "7,6,5"}, {"h235.octets", "00000001," + repeated("f5", 12) + "," + repeated("51", 9)}});
}

// Offers null data in both directions, so the two channels show 1 three times: the transmit
// channel, then the forward and reverse parts of the receive channel. The test sets no reason, so
// the 3 comes from the call object.
TEST_F(SignallingCapture, Facility) {
    auto& facility = std::get<h225::Facility_UUIE>(begin(Q931Request::FACILITY).h323_message_body);
    offer(facility.fastStart.emplace(), h245::DataType::nullData, h245::IpAddress{{127, 0, 0, 1}, 5000});
    expectRead({
        {"q931.message_type", "0x62"},
        {"h225.reason", "3"},
        {"h225.guid", CALL},
        {"h245.forwardLogicalChannelNumber", "1,2"},
        {"h245.dataType", "1,1,1"},
    });
}

// begin() adds no token or tunnelling flag to this message; the test sets just the reason, which
// tshark shows as 1.
TEST_F(SignallingCapture, ReleaseComplete) {
    auto& release = std::get<h225::ReleaseComplete_UUIE>(begin(Q931Request::RELEASE_COMPLETE).h323_message_body);
    release.reason = h225::ReleaseCompleteReason::gatekeeperResources;
    expectRead({{"q931.message_type", "0x5a"}, {"h225.reason", "1"}, {"h225.guid", CALL}});
}
}  // namespace
