// Makes the server's messages of registration, as its configuration wants them. Gatekeeper adds sequence numbers and
// signatures.
#pragma once

#include <chrono>

#include "platform/network/socketAddress.h"
#include "tools/callserver/configuration.h"

class RasAnswers {
public:
    RasAnswers(const Configuration& configuration, const SocketAddress& server)
        : m_configuration(configuration), m_server(server) {}

    // `toTls` sends the phone to the TLS port. The caller adds how the phone is to prove its user.
    h225::GatekeeperConfirm gatekeeperConfirm(bool toTls) const;
    h225::GatekeeperReject gatekeeperReject(h225::GatekeeperRejectReason reason) const;
    h225::RegistrationConfirm keepAliveConfirm(const std::u16string& endpointIdentifier, bool overTls) const;
    // `callPresent` tells the phone that its calls from before go on.
    h225::RegistrationConfirm loginConfirm(const std::u16string& endpointIdentifier, bool overTls, const User& user,
                                           bool callPresent) const;
    // A phone that sends no keep-alive for so long counts as gone: another phone may take over its extension.
    std::chrono::seconds timeToLive() const;
    h225::RegistrationReject registrationReject(h225::RegistrationRejectReason reason) const;
    h225::AdmissionConfirm admissionConfirm(const h225::AdmissionRequest& request, bool overTls) const;
    // Tells the phone that its registration has ended. `logout` can say what the phone is to do next.
    h225::UnregistrationRequest unregistration(const std::u16string& endpointIdentifier,
                                               h225::UnregRequestReason reason,
                                               const std::optional<nsd::LogoutRequest>& logout) const;

    // The answer to a phone that asks for its buttons, or for other data of its user.
    static h225::NonStandardMessage switchInformation(const nsd::SwitchInfoRequest& request, const User& user);

private:
    std::optional<std::u16string> identifier() const;
    h225::GenericData ttsFeature() const;  // tells the phone that the server opens the signalling connection
    h225::TransportAddress signallingAddress(bool overTls) const;

    const Configuration& m_configuration;
    const SocketAddress m_server;
};

// Packs a non-standard message (NSD) for another message. Throws BadCommand if it cannot be encoded.
h225::NonStandardParameter nonStandard(const nsd::NonStandardDataMessage& message);
// Unpacks it again. None: it is missing or cannot be read.
std::optional<nsd::NonStandardDataMessage> nsdOf(const std::optional<h225::NonStandardParameter>& parameter);
