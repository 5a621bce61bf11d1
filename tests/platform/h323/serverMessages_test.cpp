// Tests messages of call servers that were created with another encoder.
#include "tests/platform/h323/serverMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/nsd.h"
#include "platform/h323/messages/srtp.h"

namespace {

using asn1::Alternative;
using asn1::alternativeOf;
using asn1::NumberAlternative;
using testing::ElementsAre;
using testing::Optional;
using testing::SizeIs;
using Octets = std::vector<std::uint8_t>;

template <class Message>
Message decoded(std::span<const std::uint8_t> octets) {
    Message message;
    EXPECT_EQ(asn1_decode_pdu(octets, message), stackSuccess);
    return message;
}

template <class Content>
Content ras(const char* text) {
    const auto message = decoded<h225::RasMessage>(serverMessages::octets(text));
    EXPECT_TRUE(std::holds_alternative<Content>(message)) << alternativeOf(message);
    const auto* content = std::get_if<Content>(&message);
    return content ? *content : Content{};
}

h225::H323_UU_PDU signalling(const char* text) {
    return decoded<h225::H323_UserInformation>(serverMessages::octets(text)).h323_uu_pdu;
}

void expectToken(const std::vector<h235::ClearToken>& tokens) {
    ASSERT_THAT(tokens, SizeIs(1));
    const h235::ClearToken& token = tokens[0];
    EXPECT_EQ(token.tokenOID, identifiers::integrityToken);
    EXPECT_THAT(token.timeStamp, Optional(1766707200u));
    EXPECT_THAT(token.challenge, Optional(Octets{1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_THAT(token.random, Optional(-5));
    EXPECT_THAT(token.generalID, Optional(std::u16string(u"gk")));
    ASSERT_TRUE(token.dhkey);
    EXPECT_EQ(token.dhkey->halfkey.bits, 1024u);
    EXPECT_EQ(token.dhkey->halfkey.octets[0], 0xC1);
    EXPECT_EQ(token.dhkey->generator.bits, 0u);
    ASSERT_THAT(token.profileInfo, Optional(SizeIs(3)));
    EXPECT_EQ((*token.profileInfo)[1].elementID, 6);
    EXPECT_THAT((*token.profileInfo)[1].element, Optional(h235::Element(Octets(12, 0xAB))));
}

// Checks the features that describe how the server connects, among others that the phone does not know.
void expectTtsParameters(const std::vector<h225::GenericData>& data) {
    ASSERT_THAT(data, SizeIs(1));
    EXPECT_EQ(data[0].id, h225::GenericIdentifier(identifiers::ttsFeature));
    ASSERT_THAT(data[0].parameters, Optional(SizeIs(8)));
    const std::vector<h225::EnumeratedParameter>& parameters = *data[0].parameters;
    EXPECT_EQ(parameters[0].content, h225::Content(std::uint8_t{1}));
    EXPECT_EQ(parameters[1].content, h225::Content(std::uint16_t{120}));
    EXPECT_EQ(parameters[2].content, h225::Content(std::uint32_t{0x00010002}));
    EXPECT_EQ(parameters[3].id, h225::GenericIdentifier(5u));
    EXPECT_EQ(parameters[3].content, h225::Content(true));
    EXPECT_EQ(parameters[4].id, h225::GenericIdentifier(20000u));
    EXPECT_EQ(alternativeOf(*parameters[5].content), 13);  // from a later version
    EXPECT_EQ(alternativeOf(*parameters[6].content), 11);  // a compound type
    EXPECT_EQ(parameters[7].id, h225::GenericIdentifier(8u));
}

void expectGatekeepers(const std::vector<h225::AlternateGK>& gatekeepers) {
    ASSERT_THAT(gatekeepers, SizeIs(2));
    EXPECT_EQ(gatekeepers[0].rasAddress, h225::TransportAddress(h225::IpAddress{{10, 0, 0, 2}, 1719}));
    EXPECT_THAT(gatekeepers[0].gatekeeperIdentifier, Optional(std::u16string(u"\x0001\x0002")));
    EXPECT_TRUE(gatekeepers[0].needToRegister);
    EXPECT_EQ(std::get<h225::Ip6Address>(gatekeepers[1].rasAddress).ip[15], 1);
    EXPECT_EQ(gatekeepers[1].priority, 127);
}

TEST(ServerMessages, DiscoveryConfirmed) {
    const auto full = ras<h225::GatekeeperConfirm>(serverMessages::gatekeeperConfirmFull);
    EXPECT_EQ(full.requestSeqNum, 2);
    EXPECT_EQ(full.protocolIdentifier, identifiers::h225Version5);
    EXPECT_EQ(full.nonStandardData->data, (Octets{1, 2, 3}));
    EXPECT_EQ(full.rasAddress, h225::TransportAddress(h225::IpAddress{{10, 0, 0, 1}, 1719}));
    EXPECT_EQ(full.authenticationMode, h235::AuthenticationMechanism(identifiers::integrityToken));
    EXPECT_EQ(alternativeOf(*full.authenticationMode), 9);
    EXPECT_EQ(full.algorithmOID, identifiers::desEcb);
    expectGatekeepers(full.alternateGatekeeper.value());
    expectToken(full.tokens.value());
    expectTtsParameters(full.featureSet.value().supportedFeatures.value());
    expectTtsParameters(full.genericData.value());

    const auto bare = ras<h225::GatekeeperConfirm>(serverMessages::gatekeeperConfirmBare);
    EXPECT_EQ(bare.requestSeqNum, 65535);
    EXPECT_FALSE(bare.nonStandardData || bare.gatekeeperIdentifier || bare.tokens || bare.featureSet);
}

TEST(ServerMessages, RegistrationConfirmed) {
    const auto confirm = ras<h225::RegistrationConfirm>(serverMessages::registrationConfirmFull);
    EXPECT_EQ(confirm.nonStandardData->data, Octets(500, 0x5A));
    EXPECT_THAT(confirm.callSignalAddress, SizeIs(1));
    ASSERT_THAT(confirm.terminalAlias, Optional(SizeIs(4)));
    EXPECT_EQ((*confirm.terminalAlias)[0], h225::AliasAddress(std::string("0123456789#*,")));
    EXPECT_EQ((*confirm.terminalAlias)[1], h225::AliasAddress(std::u16string(u"Ann")));
    EXPECT_EQ(alternativeOf((*confirm.terminalAlias)[3]), 6);
    EXPECT_EQ(confirm.endpointIdentifier, u"endpoint-1");
    EXPECT_THAT(confirm.timeToLive, Optional(4294967295u));
    EXPECT_THAT(confirm.maintainConnection, Optional(true));
    expectGatekeepers(confirm.alternateGatekeeper.value());
    expectToken(confirm.tokens.value());
}

TEST(ServerMessages, Refusals) {
    const auto noVoip = ras<h225::GatekeeperReject>(serverMessages::gatekeeperRejectNoVoip);
    EXPECT_EQ(noVoip.rejectReason, h225::GatekeeperRejectReason::noVoip);
    expectGatekeepers(noVoip.altGKInfo.value().alternateGatekeeper);

    const auto alias = ras<h225::RegistrationReject>(serverMessages::registrationRejectAlias);
    EXPECT_EQ(alias.rejectReason, h225::RegistrationRejectReason::duplicateAlias);
    EXPECT_EQ(alias.nonStandardData->data, Octets{9});
    EXPECT_EQ(alias.gatekeeperIdentifier, u"\x0001\x0002");  // follows the aliases in the reason

    const auto busy = ras<h225::AdmissionReject>(serverMessages::admissionReject);
    EXPECT_EQ(busy.rejectReason, h225::AdmissionRejectReason::exceedsCallCapacity);
    expectTtsParameters(busy.genericData.value());

    const auto registered = ras<h225::UnregistrationReject>(serverMessages::unregistrationReject);
    EXPECT_EQ(static_cast<int>(registered.rejectReason), 6);
}

TEST(ServerMessages, TheRestOfRegistrationAndAdmission) {
    const auto request = ras<h225::UnregistrationRequest>(serverMessages::unregistrationRequest);
    EXPECT_EQ(request.requestSeqNum, 77);
    EXPECT_EQ(request.reason, h225::UnregRequestReason::ttlExpired);
    EXPECT_EQ(ras<h225::UnregistrationConfirm>(serverMessages::unregistrationConfirm).requestSeqNum, 5);

    const auto admission = ras<h225::AdmissionConfirm>(serverMessages::admissionConfirm);
    EXPECT_EQ(admission.bandWidth, 100000u);
    EXPECT_EQ(admission.callModel, h225::CallModel::gatekeeperRouted);
    EXPECT_EQ(admission.destCallSignalAddress, h225::TransportAddress(h225::IpAddress{{10, 0, 0, 1}, 1720}));
    expectTtsParameters(admission.genericData.value());

    const auto data = ras<h225::NonStandardMessage>(serverMessages::nonStandardMessage);
    EXPECT_EQ(data.nonStandardData.data, Octets(130, 0x5A));
    expectToken(data.tokens.value());
    EXPECT_EQ(ras<h225::RequestInProgress>(serverMessages::requestInProgress).delay, 8000);

    EXPECT_EQ(ras<Alternative>(serverMessages::infoRequest).alternative, 22);
    EXPECT_EQ(ras<Alternative>(serverMessages::laterMessage).alternative, 34);
}

// A feature's number may exceed its range, but must not be truncated to a smaller one.
TEST(ServerMessages, ANumberTooLargeToKeepIsRefused) {
    const auto largest = ras<h225::AdmissionReject>(serverMessages::largestFeature);
    EXPECT_EQ(largest.genericData.value().at(0).id, h225::GenericIdentifier(4294967295u));
    h225::RasMessage message;
    EXPECT_EQ(asn1_decode_pdu(serverMessages::octets(serverMessages::tooLargeFeature), message), stackMalformed);
}

TEST(ServerMessages, CallSignalling) {
    const h225::H323_UU_PDU connect = signalling(serverMessages::connect);
    EXPECT_THAT(connect.h245Tunnelling, Optional(true));
    const auto& body = std::get<h225::Connect_UUIE>(connect.h323_message_body);
    EXPECT_EQ(body.destinationInfo.vendor->productId, "server");
    EXPECT_EQ(body.callIdentifier->guid[15], 0x5A);
    EXPECT_EQ(body.fastStart.value()[1], serverMessages::octets(serverMessages::receiveChannel));

    const h225::H323_UU_PDU information = signalling(serverMessages::information);
    ASSERT_THAT(information.nonStandardControl, Optional(SizeIs(3)));
    EXPECT_EQ(alternativeOf((*information.nonStandardControl)[1].nonStandardIdentifier), 2);
    EXPECT_EQ((*information.nonStandardControl)[2].data, (Octets{7, 2, 2}));

    // Long contents are fragmented. Here they are in an extension that is itself fragmented.
    const h225::H323_UU_PDU facility = signalling(serverMessages::facilityLong);
    EXPECT_EQ(std::get<h225::Facility_UUIE>(facility.h323_message_body).reason,
              h225::FacilityReason::transportedInformation);
    ASSERT_THAT(facility.nonStandardControl, Optional(SizeIs(3)));
    EXPECT_EQ((*facility.nonStandardControl)[0].data, Octets(20000, 0x5A));
    EXPECT_EQ((*facility.nonStandardControl)[1].data, Octets(70000, 0x5A));
    EXPECT_EQ((*facility.nonStandardControl)[2].data, Octets(16384, 0x5A));

    const h225::H323_UU_PDU release = signalling(serverMessages::releaseComplete);
    EXPECT_EQ(static_cast<int>(*std::get<h225::ReleaseComplete_UUIE>(release.h323_message_body).reason), 25);
    EXPECT_EQ(signalling(serverMessages::progressOnly).h323_message_body, h225::MessageBody::progress);
}

TEST(ServerMessages, MediaChannelWithItsKey) {
    const auto channel = decoded<h245::OpenLogicalChannel>(serverMessages::octets(serverMessages::receiveChannel));
    EXPECT_EQ(channel.forwardLogicalChannelParameters.dataType, h245::DataType::nullData);
    const h245::ReverseLogicalChannelParameters& reverse = channel.reverseLogicalChannelParameters.value();

    const auto& media = std::get<h245::H235Media>(reverse.dataType);
    const auto& security = media.encryptionAuthenticationAndIntegrity.genericH235SecurityCapability.value();
    EXPECT_EQ(security.capabilityIdentifier, h245::CapabilityIdentifier(identifiers::srtpCapability));
    EXPECT_EQ(security.nonCollapsing.value()[0].parameterValue, h245::ParameterValue(Octets{1, 2}));
    const auto& audio = std::get<h245::AudioCapability>(media.mediaType);
    EXPECT_EQ(alternativeOf(audio), h245::AudioCapability::genericAudioCapability);
    EXPECT_EQ(std::get<h245::GenericCapability>(audio).collapsing.value()[0].parameterValue,
              h245::ParameterValue(NumberAlternative{h245::ParameterValue::unsignedMin, 160}));

    const auto& transport = std::get<h245::H2250LogicalChannelParameters>(reverse.multiplexParameters.value());
    EXPECT_EQ(std::get<h245::UnicastAddress>(transport.mediaChannel.value()),
              h245::UnicastAddress(h245::IpAddress{{10, 0, 0, 9}, 2048}));
    EXPECT_EQ(std::get<h245::Ip6Address>(std::get<h245::UnicastAddress>(transport.mediaControlChannel.value()))
                  .tsapIdentifier,
              2049);
    EXPECT_THAT(transport.silenceSuppression, Optional(true));
    EXPECT_THAT(transport.dynamicRTPPayloadType, Optional(108));

    ASSERT_TRUE(channel.encryptionSync);
    EXPECT_EQ(channel.encryptionSync->synchFlag, 101);
    const auto key = std::get<h235::V3KeySyncMaterial>(decoded<h235::H235Key>(channel.encryptionSync->h235Key));
    EXPECT_EQ(key.algorithmOID, identifiers::srtpAes128Hmac80);
    EXPECT_THAT(key.paramS.iv, Optional(Octets(12, 0x5A)));
    const auto keys = decoded<srtp::SrtpKeys>(key.genericKeyMaterial.value());
    ASSERT_THAT(keys, SizeIs(1));
    EXPECT_EQ(keys[0].masterKey, Octets(16, 0x5A));
    EXPECT_EQ(keys[0].masterSalt, Octets(14, 0x5A));
}

TEST(ServerMessages, NonStandardData) {
    const auto read = [](const char* text) {
        return decoded<nsd::NonStandardDataMessage>(serverMessages::octets(text));
    };
    const auto accepted = std::get<nsd::LoginAccepted>(read(serverMessages::loginAccepted));
    EXPECT_EQ(accepted.locationName, "Office");
    EXPECT_THAT(accepted.terminalService, Optional(2u));
    const nsd::QoSParameterValue& qos = accepted.qosParameters.value().at(0);
    EXPECT_EQ(qos.serviceChoice, nsd::ServiceChoice::audio);
    EXPECT_THAT(qos.layer2Tag, Optional(0xA005));
    EXPECT_EQ(qos.l4PortRange.value().highL4PortValue, 3329);
    EXPECT_EQ(qos.rtcpParameters.value().monitor.value().address, 0x0A000001u);
    EXPECT_EQ(qos.rsvpParameters.value().profile, nsd::RsvpProfile::controlledLoad);
    const nsd::SignalingChannelRecovery& recovery = accepted.signalingChannelRecovery.value();
    EXPECT_EQ(std::get<nsd::TcpKeepAlive>(recovery.keepAlive).probeCount, 5u);
    EXPECT_FALSE(recovery.periodicRegistrationTime);
    EXPECT_THAT(recovery.unnamedDiscoveryTime, Optional(12u));
    const std::vector<nsd::ButtonRecord>& buttons = accepted.buttonInfo.value();
    ASSERT_THAT(buttons, SizeIs(2));
    EXPECT_EQ(buttons[0].buttonLabel, "47110");
    EXPECT_EQ(buttons[1].buttonModule, nsd::ButtonModule::blfModule);
    EXPECT_THAT(accepted.groupID, Optional(876));
    EXPECT_EQ(accepted.backupFileName, "47110.txt");

    const auto denied = std::get<nsd::LoginDenied>(read(serverMessages::loginDenied));
    EXPECT_EQ(denied.loginDeniedReason, nsd::LoginDeniedReason::callNotPresent);
    EXPECT_THAT(denied.denialDiagnosticCode, Optional(20594u));

    const auto update = [&](const char* text) { return std::get<nsd::LoginInfoUpdate>(read(text)); };
    EXPECT_EQ(std::get<asn1::TextAlternative>(update(serverMessages::snmpUpdate)),
              (asn1::TextAlternative{nsd::LoginInfoUpdate::snmpaddr, "10.0.0.3"}));
    EXPECT_EQ(std::get<NumberAlternative>(update(serverMessages::groupUpdate)),
              (NumberAlternative{nsd::LoginInfoUpdate::groupID, 876}));
    EXPECT_EQ(alternativeOf(update(serverMessages::forgetUpdate)), nsd::LoginInfoUpdate::forgetExtPwd);
}

}  // namespace
