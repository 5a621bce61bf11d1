#include "manager/ras/transport/rasRequests.h"

#include <cstdio>

#include "application/uimgr/services/buttonModules.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "core/process/isFipsMode.h"
#include "core/product/softwareRelease.h"
#include "manager/data/setting.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/registration/rasCapabilities.h"
#include "manager/ras/transport/signallingProtocol.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/q931/q931Call.h"

namespace {

constexpr uint16_t DISCOVERY_PORT = 1718;  // requests to this port must contain the identifier of the server
constexpr uint32_t FIPS_FEATURE = 19;
constexpr uint32_t BANDWIDTH = 100000;
constexpr uint16_t RECOVERY_ALGORITHM = 1;
constexpr h225::H221NonStandard MAKER{.t35CountryCode = 181, .t35Extension = 0, .manufacturerCode = 22085};
constexpr h225::GloballyUniqueID CONFERENCE_ID{'A', 'B', 'C', 'D', 'E', 'F', '1', '2',
                                               '3', '4', '5', '6', '7', '8', '9', '0'};

h225::EndpointType terminal() {
    return {.terminal = h225::TerminalInfo{}};
}

std::vector<uint32_t> featuresOfTheModel() {
    std::vector<uint32_t> features{4, 5, 6, 7, 10, 11, 12};
    if (const std::string model = setting<eDATA_MODEL4>(); model != "5310" && model != "5370")
        features.insert(features.end(), {13, 14, 15});
    return features;
}

h225::GenericData misFeature(const std::vector<uint32_t>& features) {
    h225::GenericData data{.id = identifiers::misFeature};
    data.parameters.emplace();
    for (const uint32_t feature : features)
        data.parameters->push_back({.id = feature});
    return data;
}

h225::GenericData ttsFeature() {
    const bool tls = signallingProtocol() == SignallingProtocol::TLS_ONLY || setting<eDATA_MCREGMODE>();
    return {.id = identifiers::ttsFeature,
            .parameters = {{{.id = uint32_t{TTS_SUPPORTED}, .content = uint8_t{1}},
                            {.id = uint32_t{TTS_CALL_STATUS}, .content = true},
                            {.id = uint32_t{TTS_TLS}, .content = tls}}}};
}

std::array<uint8_t, 6> macAddress() {
    std::array<uint8_t, 6> mac{};
    std::sscanf(setting<eDATA_MACADDR>().c_str(), "%2hhx:%2hhx:%2hhx:%2hhx:%2hhx:%2hhx", &mac[0], &mac[1], &mac[2],
                &mac[3], &mac[4], &mac[5]);
    return mac;
}

// The identifier has the format of a time-based UUID, with the phone's address as its node.
h225::CallIdentifier callIdentifier(uint32_t address) {
    h225::CallIdentifier id;
    id.guid[6] = 0x10;
    for (auto octet = id.guid.rbegin(); address != 0; ++octet, address >>= 8)
        *octet = address & 0xFF;
    return id;
}

}  // namespace

h225::GatekeeperRequest RasRequests::gatekeeperRequest(const CDSIPAddress& server,
                                                       std::vector<uint32_t> features) const {
    h225::GatekeeperRequest request{
        .protocolIdentifier = identifiers::h225Version5,
        .nonStandardData = NsdMessage::forNonStandardParameter(nsd::DiscoveryRequest{.natTerminal = true}),
        .rasAddress = m_local.rasAddress(server),
        .endpointType = terminal(),
        .featureSet = h225::FeatureSet{.supportedFeatures = std::vector{misFeature(features)}}};
    if (RASGkInfo::mayUseTts())
        request.featureSet->supportedFeatures->push_back(ttsFeature());
    if (m_client.isNamed())
        request.endpointAlias = {h225::AliasAddress(m_client.extension)};
    return request;
}

h225::GatekeeperRequest RasRequests::GRQMsg() const {
    std::vector<uint32_t> features = featuresOfTheModel();
    if (stackConfiguredTo == IP_MODE_DUAL)
        features.push_back(static_cast<uint32_t>(ServerFeature::DUAL_STACK));
    if (isFipsMode())
        features.push_back(FIPS_FEATURE);
    h225::GatekeeperRequest request = gatekeeperRequest(m_server.address, std::move(features));
    if (RASGkInfo::rasPort() == DISCOVERY_PORT)
        request.gatekeeperIdentifier = m_server.identifierToSend();
    return request;
}

h225::GatekeeperRequest RasRequests::ParallelGRQMsg(const CDSIPAddress& server) const {
    return gatekeeperRequest(server, featuresOfTheModel());
}

h225::RegistrationRequest RasRequests::registrationRequest() const {
    return {
        .protocolIdentifier = identifiers::h225Version5,
        .discoveryComplete = true,
        .callSignalAddress = m_local.callSignalAddresses(RASCapabilities::instance().has(ServerFeature::DUAL_STACK)),
        .rasAddress = {m_local.rasAddress(m_server.address)},
        .terminalType = terminal(),
        .gatekeeperIdentifier = ttsIdentifier(),
        .endpointVendor = {.vendor = MAKER, .productId = "IP_Phone", .versionId = SOFTWARE_RELEASE}};
}

h225::RegistrationRequest RasRequests::RRQMsg(const Login& login) const {
    h225::RegistrationRequest request = registrationRequest();
    request.keepAlive = false;
    request.willSupplyUUIEs = false;
    request.nonStandardData = NsdMessage::forNonStandardParameter(loginRequest(login));
    if (m_client.isNamed())
        request.terminalAlias = {h225::AliasAddress(m_client.extension)};
    if (RASCapabilities::instance().has(ServerFeature::NATIVE_BUTTON_LAYOUT) && setting<eDATA_VPNACTIVE>())
        request.endpointVendor.productId = "IP_Phone_VPN";
    return request;
}

nsd::LoginRequest RasRequests::loginRequest(const Login& login) const {
    nsd::LoginRequest request{.forceLogin = m_client.forcedLogin,
                              .audioCapable = true,
                              .connectionType = nsd::ConnectionType::lan,
                              .emergencyCallHandling = nsd::EmergencyCallHandling::emerExtension,
                              .macAddress = macAddress(),
                              .callPresent = login.callPresent,
                              .unicodeScript = GetLanguageCharsetMask(),
                              .ttiCapable = setting<eDATA_UNNAMEDSTAT>() == 1};
    if (!m_server.tts())
        request.signalingChannelRecoveryAlgorithmVersion = RECOVERY_ALGORITHM;
    if (m_client.isNamed()) {
        request.sendButtonInfo = login.wantsButtons || m_client.extension != setting<eDATA_NVPREVPHONEXT>() ||
                                 m_client.password != setting<eDATA_NVPREVPHONEPSWD>();
        request.sendSwitchRelease = true;
        request.sendStationInfo = true;
        request.buttonModules = buttonModules->count();
    }
    return request;
}

h225::RegistrationRequest RasRequests::keepAliveRRQMsg(std::chrono::seconds timeToLive) const {
    h225::RegistrationRequest request = registrationRequest();
    request.keepAlive = true;
    request.endpointIdentifier = endpointId();
    if (m_client.isNamed() && timeToLive.count() > 0)
        request.timeToLive = timeToLive.count();
    return request;
}

h225::UnregistrationRequest RasRequests::URQMsg() const {
    return {
        .callSignalAddress = m_local.callSignalAddresses(true),
        .nonStandardData = NsdMessage::forNonStandardParameter(nsd::LogoutRequest{.forceLogout = m_client.forcedLogin}),
        .endpointIdentifier = endpointId(),
        .gatekeeperIdentifier = ttsIdentifier()};
}

h225::AdmissionRequest RasRequests::ARQMsg() const {
    return {.callType = h225::CallType::pointToPoint,
            .callModel = h225::CallModel::direct,
            .endpointIdentifier = m_client.endpointId,
            .destinationInfo = std::vector<h225::AliasAddress>{},
            .bandWidth = BANDWIDTH,
            .callReferenceValue = Q931Call::CALL_REFERENCE,
            .conferenceID = CONFERENCE_ID,
            .canMapAlias = true,
            .callIdentifier = callIdentifier(m_local.ipv4()),
            .gatekeeperIdentifier = ttsIdentifier()};
}

std::optional<h225::NonStandardMessage> RasRequests::SwitchInfoReqMsg(const nsd::LastButton& after) const {
    auto data = NsdMessage::forNonStandardParameter(
        nsd::SwitchInfoRequest{.endpointId = m_client.endpointId, .requestType = after});
    if (!data)
        return std::nullopt;
    return h225::NonStandardMessage{.nonStandardData = std::move(*data)};
}

std::optional<std::u16string> RasRequests::ttsIdentifier() const {
    return m_server.tts() ? m_server.identifierToSend() : std::nullopt;
}

std::optional<std::u16string> RasRequests::endpointId() const {
    return m_client.endpointId.empty() ? std::nullopt : std::optional(m_client.endpointId);
}
