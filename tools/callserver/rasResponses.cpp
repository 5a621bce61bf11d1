/*
 * Fills in the server's RAS messages from the configuration, which is read anew for each message.
 * loginConfirm() extends keepAliveConfirm(), so both give the same address, identifier and
 * lifetime. If the server opens the signalling channel, the confirmations of discovery and
 * admission also carry the TTS feature, whose module ID is derived from the gatekeeper identifier.
 */
#include "tools/callserver/rasResponses.h"

#include "manager/ras/nsdMessage.h"
#include "platform/h323/identifiers.h"
#include "tools/callserver/addresses.h"

using namespace h225;

namespace {

constexpr uint32_t TIME_TO_LIVE = 60, TTS_TIME_TO_LIVE = 300;
constexpr uint16_t SHORT_TIME_TO_LIVE = 10;
constexpr uint32_t UNNAMED_SERVICE = 1, NAMED_SERVICE = 2;
enum TtsParameter : uint32_t { SUPPORTED = 1, SHORT_TTL = 2, MODULE_ID = 3, USES_TLS = 5 };

}  // namespace

NonStandardParameter nonStandard(const nsd::NonStandardDataMessage& message) {
    const auto parameter = NsdMessage::forNonStandardParameter(message);
    if (!parameter)
        throw BadCommand("the NSD cannot be encoded");
    return *parameter;
}

// A missing parameter, one that is no NSD and one that cannot be decoded all give std::nullopt, so
// callers cannot tell them apart.
std::optional<nsd::NonStandardDataMessage> nsdOf(const std::optional<NonStandardParameter>& parameter) {
    const auto message = parameter ? NsdMessage::fromNonStandard(*parameter) : std::nullopt;
    return message ? message->decode() : std::nullopt;
}

// A configured identifier takes precedence. Without one, the result is empty, unless the server
// opens the channel: ttsFeature() needs a value then, so a default of two code units is used.
std::optional<std::u16string> RasResponses::identifier() const {
    if (m_configuration.identifier || !m_configuration.serverOpensChannel())
        return m_configuration.identifier;
    return std::u16string{0, 1};  // the main server of the first cluster
}

GenericData RasResponses::ttsFeature() const {
    // value() throws if there is no identifier. The callers therefore check serverOpensChannel()
    // first, which guarantees one.
    const std::u16string units = identifier().value();
    // The first code unit becomes the upper 16 bits and the second the lower ones, so the
    // identifier must have two: {0, 1} gives 1, and {1, 2} gives 0x10002.
    const uint32_t moduleId = units[0] << 16 | units[1];
    // Whether TLS is announced depends on the configured profile, not on the connection that the
    // message is sent over.
    return {identifiers::ttsFeature,
            {{{uint32_t{SUPPORTED}, uint8_t{1}},
              {uint32_t{SHORT_TTL}, SHORT_TIME_TO_LIVE},
              {uint32_t{MODULE_ID}, moduleId},
              {uint32_t{USES_TLS}, m_configuration.profile == Profile::Tls}}}};
}

TransportAddress RasResponses::signallingAddress(bool overTls) const {
    return h225Address(m_server.withPort(overTls ? TLS_PORT : SIGNALLING_PORT));
}

GatekeeperConfirm RasResponses::gatekeeperConfirm(bool toTls) const {
    std::vector<GenericData> features{{identifiers::misFeature}};
    // The list of parameters is optional and stays absent if no features are configured. It must
    // exist before the loop appends to it.
    if (!m_configuration.features.empty())
        features[0].parameters.emplace();
    for (const uint32_t feature : m_configuration.features)
        features[0].parameters->push_back({feature});
    if (m_configuration.serverOpensChannel())
        features.push_back(ttsFeature());
    // The port in rasAddress is what directs the phone to TLS or to plain RAS.
    return {.protocolIdentifier = identifiers::h225Version5,
            .gatekeeperIdentifier = identifier(),
            .rasAddress = h225Address(m_server.withPort(toTls ? TLS_PORT : RAS_PORT)),
            .featureSet = FeatureSet{.supportedFeatures = features}};
}

GatekeeperReject RasResponses::gatekeeperReject(GatekeeperRejectReason reason) const {
    return {.protocolIdentifier = identifiers::h225Version5, .rejectReason = reason};
}

// A configured value takes precedence, even 0. Otherwise the lifetime is 300 seconds if the server
// opens the channel, and 60 if not.
std::chrono::seconds RasResponses::timeToLive() const {
    const uint32_t usual = m_configuration.serverOpensChannel() ? TTS_TIME_TO_LIVE : TIME_TO_LIVE;
    return std::chrono::seconds(m_configuration.timeToLive.value_or(usual));
}

RegistrationConfirm RasResponses::keepAliveConfirm(const std::u16string& endpointIdentifier, bool overTls) const {
    return {.protocolIdentifier = identifiers::h225Version5,
            .callSignalAddress = {signallingAddress(overTls)},
            .gatekeeperIdentifier = identifier(),
            .endpointIdentifier = endpointIdentifier,
            .timeToLive = static_cast<uint32_t>(timeToLive().count())};
}

// Starts from the keep-alive confirmation and adds the login data as an NSD. A user with an empty
// extension is logged in with the unnamed service. Throws BadCommand if the NSD cannot be encoded.
RegistrationConfirm RasResponses::loginConfirm(const std::u16string& endpointIdentifier, bool overTls, const User& user,
                                               bool callPresent) const {
    nsd::LoginAccepted accepted{.terminalService = user.extension.empty() ? UNNAMED_SERVICE : NAMED_SERVICE,
                                .signalingChannelRecoveryAlgorithmVersion = 1};
    accepted.qosParameters = {{{.serviceChoice = nsd::ServiceChoice::audio, .rtcpParameters = m_configuration.rtcp}}};
    // callPresent, the buttons and the alternates are left out of the message, not sent as false
    // or empty, if there is nothing to say.
    if (callPresent)
        accepted.callPresent = true;
    if (!user.buttons.empty())
        accepted.buttonInfo = user.buttons;
    RegistrationConfirm confirm = keepAliveConfirm(endpointIdentifier, overTls);
    // The NSD is encoded here, so fields of `accepted` must be set before this line.
    confirm.nonStandardData = nonStandard(accepted);
    if (!m_configuration.alternates.empty())
        confirm.alternateGatekeeper = m_configuration.alternates;
    return confirm;
}

RegistrationReject RasResponses::registrationReject(RegistrationRejectReason reason) const {
    return {
        .protocolIdentifier = identifiers::h225Version5, .rejectReason = reason, .gatekeeperIdentifier = identifier()};
}

// Grants the bandwidth that the phone has requested, and routes the call through the server by
// giving its own signalling address as the destination.
AdmissionConfirm RasResponses::admissionConfirm(const AdmissionRequest& request, bool overTls) const {
    AdmissionConfirm confirm{.bandWidth = request.bandWidth,
                             .callModel = CallModel::gatekeeperRouted,
                             .destCallSignalAddress = signallingAddress(overTls)};
    if (m_configuration.serverOpensChannel())
        confirm.genericData = {{ttsFeature()}};
    return confirm;
}

// Throws BadCommand if `logout` is given but cannot be encoded; without it, the request has no
// non-standard data.
UnregistrationRequest RasResponses::unregistration(const std::u16string& endpointIdentifier, UnregRequestReason reason,
                                                   const std::optional<nsd::LogoutRequest>& logout) const {
    UnregistrationRequest request{
        .endpointIdentifier = endpointIdentifier, .gatekeeperIdentifier = identifier(), .reason = reason};
    if (logout)
        request.nonStandardData = nonStandard(*logout);
    return request;
}

NonStandardMessage RasResponses::switchInformation(const nsd::SwitchInfoRequest& request, const User& user) {
    // This text remains as the response to any type of request not handled below. The three others
    // replace it: the user's buttons, an empty list of features, or the extension.
    nsd::SwitchInfoResponse response{.responseData = std::string("desk")};
    if (std::holds_alternative<nsd::LastButton>(request.requestType))
        response.responseData = user.buttons;
    else if (std::holds_alternative<nsd::LastFeature>(request.requestType))
        response.responseData = std::vector<nsd::FeatureInfo>{};
    else if (request.requestType == nsd::SwitchInfoRequestType::stationInfo)
        response.responseData = nsd::StationInfo{user.extension};
    return {.nonStandardData = nonStandard(response)};
}
