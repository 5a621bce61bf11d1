// Tests the octets that the phone sends, and the values that it must refuse to encode.
#include <gtest/gtest.h>

#include "tests/platform/h323/phoneRequests.h"

namespace {

using phoneRequests::encoded;
using Octets = std::vector<std::uint8_t>;

TEST(Encoding, GatekeeperRejectHasItsKnownOctets) {
    // The number is sent as its distance from 1, the lowest permitted, so 0x1235 appears as 0x12,
    // 0x34. In the identifier, 2250 is 17 * 128 + 74 and becomes 0x91, 0x4A.
    const h225::GatekeeperReject reject{.requestSeqNum = 0x1235,
                                        .protocolIdentifier = identifiers::h225Version5,
                                        .rejectReason = h225::GatekeeperRejectReason::terminalExcluded};
    EXPECT_EQ(encoded(h225::RasMessage(reject)),
              (Octets{0x08, 0x00, 0x12, 0x34, 0x06, 0x00, 0x08, 0x91, 0x4A, 0x00, 0x05, 0x20}));
}

TEST(Encoding, EveryRequestSurvivesTheJourney) {
    for (const h225::RasMessage& request : phoneRequests::all()) {
        const Octets octets = encoded(request);
        ASSERT_FALSE(octets.empty()) << alternativeOf(request);
        h225::RasMessage received;
        ASSERT_EQ(asn1_decode_pdu(std::span(octets), received), stackSuccess) << alternativeOf(request);
        // Comparing encodings spares a comparison of the messages themselves: a component that the
        // decoder lost or changed would alter the second encoding.
        EXPECT_EQ(encoded(received), octets) << alternativeOf(request);
    }
}

TEST(Encoding, RefusesWhatTheProtocolDoesNotAdmit) {
    using Damage = void (*)(h225::AdmissionRequest&);
    // Each case breaks one field of a fresh request, so that no refusal can be due to an earlier
    // case.
    const std::pair<const char*, Damage> cases[] = {
        {"sequence numbers begin at 1", [](auto& request) { request.requestSeqNum = 0; }},
        {"an identifier cannot be empty", [](auto& request) { request.endpointIdentifier.clear(); }},
        {"nor longer than its type", [](auto& request) { request.endpointIdentifier.assign(129, u'x'); }},
        {"letters cannot be dialled", [](auto& request) { request.srcInfo = {std::string("47A")}; }},
        {"a choice must be made", [](auto& request) { request.srcInfo = {h225::AliasAddress()}; }},
        {"an alternative needs its value", [](auto& request) { request.srcInfo = {asn1::Alternative{3}}; }},
        {"no such alternative", [](auto& request) { request.callType = h225::CallType(9); }},
        {"object identifiers begin with 0 to 2",
         [](auto& request) {
             // The first two numbers share one value, 40 * first + second. {3, 1} would become
             // 121, which reads back as {2, 41}.
             request.tokens->at(0).tokenOID = {3, 1};
         }},
    };
    for (const auto& [reason, damage] : cases) {
        h225::AdmissionRequest request = phoneRequests::admissionRequest();
        damage(request);
        Octets octets;
        // The exact status matters: any other failure, or success with altered octets, would also
        // be an error here.
        EXPECT_EQ(asn1_encode_pdu(h225::RasMessage(request), octets), stackUnencodable) << reason;
    }
}

}  // namespace
