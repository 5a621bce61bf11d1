// Decodes every RAS message of the phone, with each of its tokens, with tshark.
#include <gtest/gtest.h>

#include "tests/platform/h323/network/capture.h"
#include "tests/platform/h323/phoneRequests.h"

namespace {

using namespace phoneRequests;

const std::string TOKEN = "2.16.840.1.999100.1.11";
const std::string NON_STANDARD = "2.16.840.1.999100.1.14.1";
// The contents of two token elements, as tshark prints them: nine octets of 0x51, a comma, and
// twelve octets of 0xF5. The requests below that expect it carry both elements in this order.
const std::string SESSION_AND_CHECK_VALUE = repeated("51", 9) + "," + repeated("f5", 12);

// Each request gets its own capture, because the fields are read from the first line of output
// only. An expected value of "" demands that the field is absent, and fields that are not named
// are not checked, apart from tshark's own complaints.
void expectRead(const h225::RasMessage& request, const Capture::Fields& fields) {
    Capture capture;
    capture.addRas(encoded(request));
    capture.expect(fields);
}

// Guards the other tests: they take an empty _ws.expert as proof of a sound message, which means
// something only if tshark does complain about a message that lacks its last octet.
TEST(RasCapture, TellsOfAMessageThatIsCutShort) {
    Octets octets = encoded(h225::RasMessage(keepAlive()));
    octets.pop_back();
    Capture capture;
    capture.addRas(octets);
    EXPECT_NE(capture.read({{"_ws.expert", ""}}).at("_ws.expert"), "");
}

TEST(RasCapture, Discovery) {
    // The numbers of messages and other choices count from 0 in the order of the standard's
    // definition, so a gatekeeper request is 0. The empty dialledDigits shows that no alias is
    // sent while the phone has no number.
    expectRead(unnamedDiscovery(), {
                                       {"h225.RasMessage", "0"},
                                       {"h225.requestSeqNum", "2"},
                                       {"h225.protocolIdentifier", "0.0.8.2250.0.5"},
                                       {"h225.object", NON_STANDARD},
                                       {"h225.ipV4", "127.0.0.1"},
                                       {"h225.ipV4_port", "49300"},
                                       {"h225.terminal_element", "1"},
                                       {"h225.dialledDigits", ""},
                                       {"h225.oid", "2.16.840.1.999100.1.10,2.16.840.1.999100.1.9"},
                                       {"h225.standard", "4,5,6,7,10,11,12,13,14,15,1,4,5"},
                                       {"h225.number8", "1"},
                                       {"h225.bool", "1,0"},
                                   });
    // The token's elements appear in the order in which they were put in, 2 before 1, and their
    // octets follow the same order: first the four octets, then twelve of 0x1F. The half key is
    // 128 octets of 0xA7.
    expectRead(discovery(keyExchangeToken()), {
                                                  {"h225.gatekeeperIdentifier", "gk"},
                                                  {"h225.dialledDigits", "47110"},
                                                  {"h225.AuthenticationMechanism", "1,8,5"},
                                                  {"h235.keyExch", TOKEN},
                                                  {"h225.algorithmOIDs_item", "1.3.14.3.2.6,1.3.6.1.4.1.32473.1.1"},
                                                  {"h235.tokenOID", TOKEN},
                                                  {"h235.halfkey", repeated("a7", 128)},
                                                  {"h235.elementID", "2,1"},
                                                  {"h235.octets", "01020304," + repeated("1f", 12)},
                                              });
    // A token without a key exchange. It has the same identifier as the one above, but the half
    // key must be absent, and element 5 with nine octets takes the place of element 1.
    const h235::ClearToken resumed{.tokenOID = identifiers::integrityToken,
                                   .profileInfo = {{{2, {}, Octets{1, 2, 3, 4}}, {5, {}, Octets(9, 0x51)}}}};
    expectRead(discovery(resumed),
               {{"h235.halfkey", ""}, {"h235.elementID", "2,5"}, {"h235.octets", "01020304," + repeated("51", 9)}});
}

TEST(RasCapture, Registration) {
    // The same request is changed step by step below, and each step names just the fields that
    // matter to it. The signalling port 1720 comes before the RAS port 49300, in the order of the
    // two address lists.
    h225::RegistrationRequest request = registrationRequest();
    expectRead(request, {
                            {"h225.RasMessage", "3"},
                            {"h225.requestSeqNum", "3"},
                            {"h225.object", NON_STANDARD},
                            {"h225.discoveryComplete", "1"},
                            {"h225.ipV4_port", "1720,49300"},
                            {"h225.ipV6", "fe80::"},
                            {"h225.dialledDigits", "47110"},
                            {"h225.gatekeeperIdentifier", "gk"},
                            {"h225.t35CountryCode", "181"},
                            {"h225.manufacturerCode", "22085"},
                            {"h225.productId", "IP_Phone"},
                            {"h225.versionId", "6.7104"},
                            {"h235.tokenOID", TOKEN},
                            {"h235.elementID", "5,6"},
                            {"h235.octets", SESSION_AND_CHECK_VALUE},
                            {"h225.keepAlive", "0"},
                            {"h225.willSupplyUUIEs", "0"},
                        });

    // Replaces the whole list of tokens, so that the password is sent under the identifier 0.0 and
    // no integrity token remains beside it.
    request.tokens = {{.tokenOID = identifiers::noToken, .password = u"4711"}};
    expectRead(request, {{"h235.tokenOID", "0.0"}, {"h235.password", "4711"}});

    request.tokens.reset();
    // The clear tokens were removed first, so that the login is sent in encrypted form only.
    // tshark does not decrypt it, so 61 octets of any value serve, and they come back as 122
    // hexadecimal digits.
    request.cryptoTokens = {h235::Encrypted{identifiers::desEcb, {}, Octets(61, 0xE3)}};
    expectRead(request, {
                            {"h225.CryptoH323Token", "2"},
                            {"h235.algorithmOID", "1.3.14.3.2.6"},
                            {"h235.encryptedData", repeated("e3", 61)},
                        });

    // Now neither tokens nor an alias are left. willSupplyUUIEs comes after the tokens in the
    // message, so reading its value shows that leaving them out did not shift what follows.
    request.cryptoTokens.reset();
    request.terminalAlias.reset();
    expectRead(request, {{"h225.dialledDigits", ""}, {"h235.tokenOID", ""}, {"h225.willSupplyUUIEs", "0"}});

    // A keep-alive is a registration request too, but a shorter one: it names the endpoint that
    // the gatekeeper assigned and leaves out willSupplyUUIEs, which the full request contains.
    expectRead(keepAlive(), {
                                {"h225.timeToLive", "400"},
                                {"h235.octets", SESSION_AND_CHECK_VALUE},
                                {"h225.keepAlive", "1"},
                                {"h225.endpointIdentifier", "endpoint-1"},
                                {"h225.willSupplyUUIEs", ""},
                            });
}

TEST(RasCapture, Unregistration) {
    expectRead(unregistrationRequest(), {
                                            {"h225.RasMessage", "6"},
                                            {"h225.requestSeqNum", "5"},
                                            {"h225.ipV4_port", "1720"},
                                            {"h225.object", NON_STANDARD},
                                            {"h225.endpointIdentifier", "endpoint-1"},
                                            {"h225.gatekeeperIdentifier", "gk"},
                                            {"h235.octets", SESSION_AND_CHECK_VALUE},
                                        });
    // The largest sequence number. Numbers are sent as their distance from 1, so this one becomes
    // 0xFFFE and still fits into two octets.
    expectRead(h225::UnregistrationConfirm{.requestSeqNum = 65535},
               {{"h225.RasMessage", "7"}, {"h225.requestSeqNum", "65535"}});
}

TEST(RasCapture, AdmissionAndSwitchInformation) {
    // The bandwidth counts units of 100 bit/s, so 100000 means 10 Mbit/s. The call reference 4660
    // is 0x1234, and the conference identifier consists of the characters ABCDEF1234567890, shown
    // in hexadecimal.
    expectRead(admissionRequest(), {
                                       {"h225.RasMessage", "9"},
                                       {"h225.callType", "0"},
                                       {"h225.callModel", "0"},
                                       {"h225.endpointIdentifier", "endpoint-1"},
                                       {"h225.destinationInfo", "0"},
                                       {"h225.bandWidth", "100000"},
                                       {"h225.callReferenceValue", "4660"},
                                       {"h225.conferenceID", "41424344-4546-3132-3334-353637383930"},
                                       {"h225.canMapAlias", "1"},
                                       {"h225.guid", "00000000-0000-1000-0000-00007f000001"},
                                       {"h225.gatekeeperIdentifier", "gk"},
                                       {"h235.octets", SESSION_AND_CHECK_VALUE},
                                   });
    // This request has no message type of its own in RAS. It travels as a non-standard message,
    // number 23, with the same two token elements as the other requests.
    expectRead(switchInfoRequest(), {
                                        {"h225.RasMessage", "23"},
                                        {"h225.requestSeqNum", "8"},
                                        {"h225.object", NON_STANDARD},
                                        {"h235.octets", SESSION_AND_CHECK_VALUE},
                                    });
}

}  // namespace
