// Builds the server's RAS messages according to its configuration. Gatekeeper adds sequence numbers and signatures.
#pragma once

#include <chrono>

#include "platform/network/socketAddress.h"
#include "tools/callserver/configuration.h"

class RasResponses {
public:
    RasResponses(const Configuration& configuration, const SocketAddress& server)
        : m_configuration(configuration), m_server(server) {}

    // `toTls` directs the phone to the TLS port. The caller adds the authentication mode.
    h225::GatekeeperConfirm gatekeeperConfirm(bool toTls) const;
    h225::GatekeeperReject gatekeeperReject(h225::GatekeeperRejectReason reason) const;
    h225::RegistrationConfirm keepAliveConfirm(const std::u16string& endpointIdentifier, bool overTls) const;
    // `callPresent` tells the phone that its calls continue.
    h225::RegistrationConfirm loginConfirm(const std::u16string& endpointIdentifier, bool overTls, const User& user,
                                           bool callPresent) const;
    // Without a keep-alive for this time, the registration expires, and another phone can register the extension.
    std::chrono::seconds timeToLive() const;
    h225::RegistrationReject registrationReject(h225::RegistrationRejectReason reason) const;
    h225::AdmissionConfirm admissionConfirm(const h225::AdmissionRequest& request, bool overTls) const;
    // Ends a registration. `logout` is an additional non-standard message, with the reason for the phone.
    h225::UnregistrationRequest unregistration(const std::u16string& endpointIdentifier,
                                               h225::UnregRequestReason reason,
                                               const std::optional<nsd::LogoutRequest>& logout) const;

    // The response to a phone that requests its buttons or other data of its user.
    static h225::NonStandardMessage switchInformation(const nsd::SwitchInfoRequest& request, const User& user);

private:
    std::optional<std::u16string> identifier() const;
    // Announces TTS (time to service): the server opens the signalling connection.
    h225::GenericData ttsFeature() const;
    h225::TransportAddress signallingAddress(bool overTls) const;

    const Configuration& m_configuration;
    const SocketAddress m_server;
};

// Encodes a non-standard message (NSD) as a parameter of another message. Throws BadCommand if that fails.
h225::NonStandardParameter nonStandard(const nsd::NonStandardDataMessage& message);
// Decodes such a parameter. Returns std::nullopt if it is missing or malformed.
std::optional<nsd::NonStandardDataMessage> nsdOf(const std::optional<h225::NonStandardParameter>& parameter);
