// Every call signalling message of the phone, read by tshark.
#include <gtest/gtest.h>

#include "platform/h323/messages/h245.h"
#include "platform/h323/q931/q931Call.h"
#include "platform/h323/q931/q931Coding.h"
#include "tests/platform/h323/network/capture.h"

namespace {
using asn1::ObjectIdentifier;
using Octets = std::vector<std::uint8_t>;

const ObjectIdentifier PROTOCOL = {0, 0, 8, 2250, 0, 2};
const ObjectIdentifier MAKER = {1, 3, 6, 1, 4, 1, 32473, 1};  // the number kept for examples

// A failure is reported but does not end the test, because a function that returns a value cannot
// use ASSERT_EQ.
template <class Message>
Octets encoded(const Message& message) {
    Octets octets;
    EXPECT_EQ(asn1_encode_pdu(message, octets), stackSuccess);
    return octets;
}

// Offers one channel in each direction. The order of the steps matters: `transmit` copies the
// parameters while they hold only the session, and the addresses filled in afterwards reach
// `receive` alone. That is why tshark finds the ports 5000 and 5001 just once in a message.
h225::FastStart channels(const h245::DataType& dataType) {
    h245::H2250LogicalChannelParameters parameters;
    parameters.sessionID = 1;
    h245::OpenLogicalChannel transmit;
    transmit.forwardLogicalChannelNumber = 1;
    transmit.forwardLogicalChannelParameters = {dataType, parameters};

    parameters.mediaChannel = h245::UnicastAddress(h245::IpAddress{{127, 0, 0, 1}, 5000});
    parameters.mediaGuaranteedDelivery = false;
    parameters.mediaControlChannel = h245::UnicastAddress(h245::IpAddress{{127, 0, 0, 1}, 5001});
    parameters.mediaControlGuaranteedDelivery = false;
    parameters.silenceSuppression = true;
    h245::OpenLogicalChannel receive;
    receive.forwardLogicalChannelNumber = 2;
    // The phone opens this channel too, but the media flows towards it. The forward direction is
    // therefore null, and the codec and addresses are in the reverse parameters.
    receive.forwardLogicalChannelParameters = {h245::DataType::nullData, h245::ForwardMultiplexParameters::none};
    receive.reverseLogicalChannelParameters = {dataType, parameters};
    return {encoded(transmit), encoded(receive)};
}

h225::GenericData integrityToken() {
    h235::ClearToken token;
    token.tokenOID = MAKER;
    token.profileInfo = {{7, {}, Octets{0, 0, 0, 1}}, {6, {}, Octets(12, 0xF5)}, {5, {}, Octets(9, 0x11)}};
    // The token is encoded by itself and carried as the raw content of parameter 1.
    return {MAKER, std::vector<h225::EnumeratedParameter>{{std::uint32_t{1}, encoded(token)}}};
}

// Holds one call and one message that is used again for each request: begin() fills it, the test
// completes it, and send() encodes it and adds it to the capture.
class SignallingCapture : public testing::Test {
protected:
    SignallingCapture() {
        EXPECT_TRUE(q931_init_call_object(call));
        // tshark prints these octets in groups of 4, 2, 2, 2 and 6, as
        // 01020304-0506-1008-090a-0b0c7f000001.
        call.callIdentifier = {1, 2, 3, 4, 5, 6, 0x10, 8, 9, 10, 11, 12, 127, 0, 0, 1};
    }

    // The result refers into the shared message, so it is for use only until the next begin().
    h225::H323_UU_PDU& begin(Q931Request request) {
        EXPECT_EQ(q931_user_request(call, request, message), stackSuccess);
        message.userInformation->h323_uu_pdu.h245Tunnelling = false;
        return message.userInformation->h323_uu_pdu;
    }
    void send() {
        Octets octets;
        ASSERT_EQ(q931_build_message(message, octets, 3072), stackSuccess);
        capture.addSignalling(octets);
    }

    Q931Call call;
    Q931Message message;
    Capture capture;
};

// All four messages go into one capture, where they form a single TCP stream, and tshark reports
// them in the order in which they were sent.
TEST_F(SignallingCapture, HoldsWhatThePhoneSaidAndNothingToComplainAbout) {
    {
        h225::H323_UU_PDU& pdu = begin(Q931Request::SETUP);
        q931_alloc_ie(Q931Element::BEARER_CAPABILITY, message) = {0x80, 0x90, 0xA2};
        auto& setup = std::get<h225::Setup_UUIE>(pdu.h323_message_body);
        setup.protocolIdentifier = PROTOCOL;
        setup.sourceInfo.terminal.emplace();
        setup.conferenceID = call.callIdentifier;
        setup.conferenceGoal = h225::ConferenceGoal::callIndependentSupplementaryService;
        setup.fastStart =
            channels(h245::AudioCapability(asn1::NumberAlternative{h245::AudioCapability::g711Ulaw64k, 20}));
        setup.mediaWaitForConnect = true;
        setup.canOverlapSend = true;
        pdu.genericData = {integrityToken()};
        send();
    }
    {
        h225::H323_UU_PDU& pdu = begin(Q931Request::INFORMATION);
        // Replaces the body that begin() left, so that the message carries only the non-standard
        // control data. Its 200 octets need a length of two octets, as lengths above 127 do.
        pdu.h323_message_body = h225::MessageBody::empty;
        pdu.nonStandardControl = {{MAKER, Octets(200, 0x38)}};
        send();
    }
    {
        h225::H323_UU_PDU& pdu = begin(Q931Request::FACILITY);
        auto& facility = std::get<h225::Facility_UUIE>(pdu.h323_message_body);
        facility.protocolIdentifier = PROTOCOL;
        facility.fastStart = channels(h245::DataType::nullData);
        send();
    }
    {
        h225::H323_UU_PDU& pdu = begin(Q931Request::RELEASE_COMPLETE);
        auto& release = std::get<h225::ReleaseComplete_UUIE>(pdu.h323_message_body);
        release.protocolIdentifier = PROTOCOL;
        release.reason = h225::ReleaseCompleteReason::gatekeeperResources;
        send();
    }

    const std::string text = capture.dissect("-V");
    // Remarks of a lower severity, such as notes, are tolerated.
    for (const char* complaint : {"Malformed", "Expert Info (Warning", "Expert Info (Error", "Unreassembled"})
        EXPECT_EQ(text.find(complaint), std::string::npos) << text.substr(text.find(complaint) - 600, 900);
    // One row for each message, with single spaces between the columns, so that further spaces
    // mean empty fields. The facility message has no goal and, since its channels carry null data,
    // no audio: three spaces follow its 6. The setup names its codec once for each direction,
    // hence 3,3.
    EXPECT_EQ(capture.dissect("-T fields -E separator=/s -e q931.message_type -e q931.call_ref "
                              "-e h225.h323_message_body -e h225.conferenceGoal -e h245.audioData "
                              "-e h245.tsapIdentifier -e h225.reason -e h225.guid"),
              "0x05 1234 0 4 3,3 5000,5001  01020304-0506-1008-090a-0b0c7f000001\n"
              "0x7b 1234 8     \n"
              "0x62 1234 6   5000,5001 3 01020304-0506-1008-090a-0b0c7f000001\n"
              "0x5a 1234 5    1 01020304-0506-1008-090a-0b0c7f000001\n");
}
}  // namespace
