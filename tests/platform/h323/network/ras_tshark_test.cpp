// What the phone sends to register and to offer media, read by tshark.
#include <gtest/gtest.h>

#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/srtp.h"
#include "platform/h323/q931/q931Coding.h"
#include "tests/platform/h323/network/capture.h"
#include "tests/platform/h323/phoneRequests.h"

namespace {

using phoneRequests::encoded;

// Searches the verbose dissection for words tshark prints when it can't make sense of octets. A
// well-encoded message passes with none of them; on failure the whole dissection is printed, so
// the broken field can be found without running tshark by hand.
void expectNoComplaint(const Capture& capture) {
    const std::string text = capture.dissect("-V");
    for (const char* complaint : {"Malformed", "Expert Info", "Unreassembled", "unknown extension"})
        EXPECT_EQ(text.find(complaint), std::string::npos) << complaint << " in\n" << text;
}

// Puts the sample requests into one capture and compares a row of fields per message, in the order
// of phoneRequests::all(). A field that a message lacks stays empty but keeps its separator: the
// unregistration confirm has just its type 7 and sequence number 6, followed by seven spaces.
TEST(RasCapture, HoldsWhatThePhoneSaidAndNothingToComplainAbout) {
    Capture capture;
    for (const h225::RasMessage& request : phoneRequests::all())
        capture.addRas(encoded(request));
    expectNoComplaint(capture);
    // With occurrence=l tshark prints the last value of a repeated field. So h235.octets shows the
    // last element of each token: twelve octets 1f for the key exchange token of the discovery,
    // twelve octets f5 for the integrity token.
    EXPECT_EQ(capture.dissect("-T fields -E separator=/s -E occurrence=l -e h225.RasMessage -e h225.requestSeqNum "
                              "-e h225.dialledDigits -e h225.endpointIdentifier -e h225.timeToLive -e h235.octets "
                              "-e h225.callReferenceValue -e h225.bandWidth -e h225.guid"),
              "0 2 47110   1f1f1f1f1f1f1f1f1f1f1f1f   \n"
              "3 3 47110   f5f5f5f5f5f5f5f5f5f5f5f5   \n"
              "3 4  endpoint-1 400 f5f5f5f5f5f5f5f5f5f5f5f5   \n"
              "6 5  endpoint-1  f5f5f5f5f5f5f5f5f5f5f5f5   \n"
              "7 6       \n"
              "9 7  endpoint-1  f5f5f5f5f5f5f5f5f5f5f5f5 4660 100000 00000000-0000-1000-0000-00007f000001\n"
              "23 8    f5f5f5f5f5f5f5f5f5f5f5f5   \n");
}

// Wrapping the audio capability in H235Media changes the data type tshark reports from 3 to 7,
// while the codec inside stays readable as h245.audioData.
h245::DataType encrypted(const h245::AudioCapability& audio) {
    h245::H235Media media;
    media.encryptionAuthenticationAndIntegrity.encryptionCapability = {identifiers::aes128CounterMode};
    media.mediaType = audio;
    return media;
}

// Unlike encrypted(), this names no algorithm. The crypto suites are encoded as a message of their
// own and travel as octets in parameter 1 of a generic capability.
h245::DataType srtpProtected(const h245::AudioCapability& audio) {
    const srtp::SrtpCryptoCapability suites = {
        {.cryptoSuite = identifiers::srtpAes128Hmac80, .sessionParams = {{.unencryptedSrtcp = true}}}};
    h245::GenericCapability capability;
    capability.capabilityIdentifier = identifiers::srtpCapability;
    capability.nonCollapsing = {{std::uint8_t{1}, encoded(suites)}};
    h245::H235Media media;
    media.encryptionAuthenticationAndIntegrity.genericH235SecurityCapability = capability;
    media.mediaType = audio;
    return media;
}

// Builds a Setup by hand, without a call object, whose fast start offers two codecs under SRTP,
// one under AES and two in the clear.
TEST(OfferCapture, HoldsEveryCodecAndEncryption) {
    h245::GenericCapability g726;
    g726.capabilityIdentifier = identifiers::g726;
    g726.maxBitRate = 320;
    g726.collapsing = {{std::uint8_t{1}, asn1::NumberAlternative{h245::ParameterValue::unsignedMin, 160}}};
    const h245::AudioCapability g711 = asn1::NumberAlternative{h245::AudioCapability::g711Alaw64k, 20};
    const h245::AudioCapability g729 = asn1::NumberAlternative{h245::AudioCapability::g729AnnexAwAnnexB, 3};

    h225::Setup_UUIE setup;
    setup.protocolIdentifier = identifiers::h225Version2;
    // The list has to exist before the loop, which reads its size and appends to it through the
    // optional.
    setup.fastStart.emplace();
    for (const h245::DataType& offered : {srtpProtected(g711), srtpProtected(g729), encrypted(g711),
                                          h245::DataType(g729), h245::DataType(h245::AudioCapability(g726))}) {
        h245::OpenLogicalChannel channel;
        // The size is read before the channel is appended, so the five channels get the numbers 1
        // to 5.
        channel.forwardLogicalChannelNumber = setup.fastStart->size() + 1;
        h245::H2250LogicalChannelParameters parameters{.sessionID = 1};
        parameters.nonStandard = {{identifiers::layer3Parameters, {}}};
        channel.forwardLogicalChannelParameters = {offered, parameters};
        setup.fastStart->push_back(encoded(channel));
    }
    Q931Message message{.callReference = 1, .type = Q931Type::SETUP};
    message.userInformation.emplace().h323_uu_pdu.h323_message_body = setup;
    std::vector<std::uint8_t> octets;
    ASSERT_EQ(q931_build_message(message, octets, 3072), stackSuccess);
    Capture capture;
    capture.addSignalling(octets);

    expectNoComplaint(capture);
    // The values follow the order of the offers. Three wrapped offers give 7,7,7 and two plain
    // ones 3,3. G.711 is offered twice with 20, hence 20,20, and G.729 twice with 3. The algorithm
    // appears once, because a single offer comes from encrypted().
    EXPECT_EQ(capture.dissect("-T fields -E separator=/s -e h245.dataType -e h245.audioData -e h245.g711Alaw64k "
                              "-e h245.g729AnnexAwAnnexB -e h245.maxBitRate -e h245.unsignedMin -e h245.algorithm"),
              "7,7,7,3,3 1,15,1,15,20 20,20 3,3 320 160 1.3.6.1.4.1.32473.1.2\n");
}

}  // namespace
