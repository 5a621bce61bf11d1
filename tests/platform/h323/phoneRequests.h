// The requests that the phone sends, with the same content as in service.
#pragma once

#include <string>
#include <vector>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

namespace phoneRequests {

using Octets = std::vector<std::uint8_t>;

// Encodes without reporting a failure: the caller gets an empty vector. In the capture tests this
// shows up as a message or field that tshark doesn't find, so look here when an expected value is
// missing altogether.
template <class Message>
Octets encoded(const Message& message) {
    Octets octets;
    // A failed encoding may leave some octets behind; clearing them keeps half a message from
    // being taken for a whole one.
    if (asn1_encode_pdu(message, octets) != stackSuccess)
        octets.clear();
    return octets;
}

// The inner message is encoded first, on its own, and then carried as plain octets beside the
// object identifier. Its length must therefore be final before the outer request is encoded.
inline h225::NonStandardParameter nonStandard(const nsd::NonStandardDataMessage& message) {
    return {identifiers::nonStandardData, encoded(message)};
}

// The RAS address shared by discovery, registration and keep-alive. Call signalling addresses in
// these requests use port 1720 instead.
inline const h225::IpAddress address{{127, 0, 0, 1}, 49300};

inline h225::VendorIdentifier vendor() {
    return {{181, 0, 22085}, "IP_Phone", "6.7104"};
}

inline h225::EndpointType terminal() {
    h225::EndpointType type;
    // The terminal part is optional and stays empty here, but it has to be present to mark the
    // endpoint as a terminal.
    type.terminal.emplace();
    return type;
}

// Carries fixed filler in place of computed values, so the encoded requests are the same on each
// run. Element 6 must stay last, because the RAS capture test reads the last octets of a token and
// expects twelve times f5.
inline std::vector<h235::ClearToken> integrityToken() {
    h235::ClearToken token;
    token.tokenOID = identifiers::integrityToken;
    // Round brackets matter: Octets(9, 0x51) is nine octets of 0x51, whereas Octets{9, 0x51} would
    // be two octets.
    token.profileInfo = {{5, {}, Octets(9, 0x51)}, {6, {}, Octets(12, 0xF5)}};
    return {token};
}

// The token for discovery, which adds a half key of 128 octets, or 1024 bits. Element 1 comes
// after element 2, so its twelve octets of 1f are what the capture test reads.
inline h235::ClearToken keyExchangeToken() {
    return {.tokenOID = identifiers::integrityToken,
            .dhkey = {{.halfkey = h235::BitString(Octets(128, 0xA7))}},
            .profileInfo = {{{2, {}, Octets{1, 2, 3, 4}}, {1, {}, Octets(12, 0x1F)}}}};
}

// A discovery that names neither a gatekeeper nor an alias and has no token. discovery() starts
// from it and adds these, so a change here affects both requests.
inline h225::GatekeeperRequest unnamedDiscovery() {
    h225::GatekeeperRequest request;
    request.requestSeqNum = 2;
    request.protocolIdentifier = identifiers::h225Version5;
    request.rasAddress = address;
    request.endpointType = terminal();

    std::vector<h225::EnumeratedParameter> capabilities;
    for (const std::uint32_t id : {4, 5, 6, 7, 10, 11, 12, 13, 14, 15})
        capabilities.push_back({id, {}});
    const std::vector<h225::EnumeratedParameter> tts = {
        {1u, h225::Content(std::uint8_t{1})}, {4u, h225::Content(true)}, {5u, h225::Content(false)}};
    // emplace() creates the optional feature set and returns it, so that the list can be assigned
    // in the same statement.
    request.featureSet.emplace().supportedFeatures = {{identifiers::misFeature, capabilities},
                                                      {identifiers::ttsFeature, tts}};
    request.nonStandardData = nonStandard(nsd::DiscoveryRequest{.natTerminal = true});
    return request;
}

// The caller chooses the token; all() passes the one with the key exchange.
inline h225::GatekeeperRequest discovery(const h235::ClearToken& token) {
    h225::GatekeeperRequest request = unnamedDiscovery();
    request.gatekeeperIdentifier = u"gk";
    // The std::string selects the alias made of dialled digits, which tshark reports as
    // h225.dialledDigits.
    request.endpointAlias = {std::string("47110")};
    request.authenticationCapability = {h235::AuthenticationMechanism::pwdSymEnc, identifiers::integrityToken,
                                        h235::AuthenticationMechanism::tls};
    request.algorithmOIDs = {identifiers::desEcb, identifiers::des56New};
    request.tokens = {token};
    return request;
}

inline nsd::LoginRequest loginRequest() {
    nsd::LoginRequest login;
    login.audioCapable = true;
    login.connectionType = nsd::ConnectionType::lan;
    login.emergencyCallHandling = nsd::EmergencyCallHandling::emerExtension;
    login.macAddress = {0x00, 0x1B, 0x4F, 0x01, 0x02, 0x03};
    login.unicodeScript = 0x0007;
    login.sendButtonInfo = true;
    login.sendSwitchRelease = true;
    login.sendStationInfo = true;
    login.buttonModules = 1;
    return login;
}

// The full registration: it gives the alias, signalling addresses for IPv4 and IPv6, and the login
// data. It has no endpoint identifier yet, so that column is empty in the capture test.
inline h225::RegistrationRequest registrationRequest() {
    h225::RegistrationRequest request;
    request.requestSeqNum = 3;
    request.protocolIdentifier = identifiers::h225Version5;
    request.discoveryComplete = true;
    request.callSignalAddress = {h225::IpAddress{{127, 0, 0, 1}, 1720}, h225::Ip6Address{{0xFE, 0x80}, 1720}};
    request.rasAddress = {address};
    request.terminalType = terminal();
    request.terminalAlias = {std::string("47110")};
    request.gatekeeperIdentifier = u"gk";
    request.endpointVendor = vendor();
    request.tokens = integrityToken();
    request.keepAlive = false;
    request.willSupplyUUIEs = false;
    request.nonStandardData = nonStandard(loginRequest());
    return request;
}

// The same message type as the registration, set apart by the keepAlive flag. It refers to the
// existing registration by its endpoint identifier and leaves out the alias and the login data.
// The 400 of timeToLive is compared in the capture test.
inline h225::RegistrationRequest keepAlive() {
    h225::RegistrationRequest request;
    request.requestSeqNum = 4;
    request.protocolIdentifier = identifiers::h225Version5;
    request.discoveryComplete = true;
    request.callSignalAddress = {h225::IpAddress{{127, 0, 0, 1}, 1720}};
    request.rasAddress = {address};
    request.terminalType = terminal();
    request.endpointVendor = vendor();
    request.timeToLive = 400;
    request.tokens = integrityToken();
    request.keepAlive = true;
    request.endpointIdentifier = u"endpoint-1";
    return request;
}

inline h225::UnregistrationRequest unregistrationRequest() {
    h225::UnregistrationRequest request;
    request.requestSeqNum = 5;
    request.callSignalAddress = {h225::IpAddress{{127, 0, 0, 1}, 1720}};
    request.endpointIdentifier = u"endpoint-1";
    request.gatekeeperIdentifier = u"gk";
    request.nonStandardData = nonStandard(nsd::LogoutRequest{.forceLogout = true});
    request.tokens = integrityToken();
    return request;
}

// The call reference 4660 is 0x1234, the same number that the Q.931 tests expect in call
// signalling.
inline h225::AdmissionRequest admissionRequest() {
    h225::AdmissionRequest request;
    request.requestSeqNum = 7;
    request.callModel = h225::CallModel::direct;
    request.endpointIdentifier = u"endpoint-1";
    // Creates the optional destination list but leaves it empty, so it is present in the message
    // with no entries.
    request.destinationInfo.emplace();
    request.bandWidth = 100000;
    request.callReferenceValue = 4660;
    request.conferenceID = {'A', 'B', 'C', 'D', 'E', 'F', '1', '2', '3', '4', '5', '6', '7', '8', '9', '0'};
    request.canMapAlias = true;
    // Read by tshark as 00000000-0000-1000-0000-00007f000001: the 0x10 opens the third group, and
    // 127, 0, 0, 1 end the last.
    request.callIdentifier = {{0, 0, 0, 0, 0, 0, 0x10, 0, 0, 0, 0, 0, 127, 0, 0, 1}};
    request.gatekeeperIdentifier = u"gk";
    request.tokens = integrityToken();
    return request;
}

inline h225::NonStandardMessage switchInfoRequest() {
    nsd::SwitchInfoRequest request{u"endpoint-1", nsd::LastButton{nsd::ButtonModule::featureModule, 24}};
    return {.requestSeqNum = 8, .nonStandardData = nonStandard(request), .tokens = integrityToken()};
}

// The sequence numbers run from 2 to 8 in this order, and the capture test expects one row for
// each entry. A new or moved entry needs the same change there.
inline std::vector<h225::RasMessage> all() {
    return {discovery(keyExchangeToken()),
            registrationRequest(),
            keepAlive(),
            unregistrationRequest(),
            h225::UnregistrationConfirm{.requestSeqNum = 6},
            admissionRequest(),
            switchInfoRequest()};
}

}  // namespace phoneRequests
