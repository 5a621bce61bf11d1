// Builds the phone's RAS requests. RasTransactions adds the sequence number, and RasSecurity the authentication.
#pragma once

#include <chrono>
#include <optional>

#include "manager/ras/registration/clientInfo.h"
#include "manager/ras/registration/gkInfo.h"
#include "manager/ras/transport/localAddresses.h"
#include "platform/h323/messages/nsd.h"

class RasRequests {
public:
    struct Login {
        bool callPresent = false;   // the phone is in a call, which the server should keep
        bool wantsButtons = false;  // the server should send all buttons, which it always does for a new user
    };

    RasRequests(const ClientInfo& client, const RASGkInfo& server, const LocalAddresses& local)
        : m_client(client), m_server(server), m_local(local) {}

    h225::GatekeeperRequest GRQMsg() const;  // discovery
    // Discovery for a visiting user, which asks several servers in parallel: asks `server` whether it knows the user.
    h225::GatekeeperRequest ParallelGRQMsg(const CDSIPAddress& server) const;
    h225::RegistrationRequest RRQMsg(const Login& login) const;
    // timeToLive: the requested duration of the registration. If it is 0, or without a user, the server decides.
    h225::RegistrationRequest keepAliveRRQMsg(std::chrono::seconds timeToLive) const;
    h225::UnregistrationRequest URQMsg() const;
    h225::AdmissionRequest ARQMsg() const;  // asks a server with "TTS" (time to service) to open its connection
    // Requests the types of the buttons that follow the button `after`. Returns std::nullopt if encoding fails.
    std::optional<h225::NonStandardMessage> SwitchInfoReqMsg(const nsd::LastButton& after) const;

private:
    h225::GatekeeperRequest gatekeeperRequest(const CDSIPAddress& server, std::vector<uint32_t> features) const;
    h225::RegistrationRequest registrationRequest() const;
    nsd::LoginRequest loginRequest(const Login& login) const;
    std::optional<std::u16string> ttsIdentifier() const;  // the identifier of the server, if it uses "TTS"
    std::optional<std::u16string> endpointId() const;     // the phone's identifier, if the server has assigned one

    const ClientInfo& m_client;
    const RASGkInfo& m_server;
    const LocalAddresses& m_local;
};
