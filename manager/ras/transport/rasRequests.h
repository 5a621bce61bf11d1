// Fills in the phone's RAS requests. RasTransactions adds the sequence number, RasSecurity the proof of the password.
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
        bool wantsButtons = false;  // the server is to send all buttons. For a new user it does so in any case.
    };

    RasRequests(const ClientInfo& client, const RASGkInfo& server, const LocalAddresses& local)
        : m_client(client), m_server(server), m_local(local) {}

    h225::GatekeeperRequest GRQMsg() const;  // discovery
    // Discovery for a visiting user: asks `server` whether it knows the user.
    h225::GatekeeperRequest ParallelGRQMsg(const CDSIPAddress& server) const;
    h225::RegistrationRequest RRQMsg(const Login& login) const;
    // timeToLive: how long the registration is to last from now on; 0, or without a user: as long as the server likes.
    h225::RegistrationRequest keepAliveRRQMsg(std::chrono::seconds timeToLive) const;
    h225::UnregistrationRequest URQMsg() const;
    h225::AdmissionRequest ARQMsg() const;  // asks a server with "TTS" to open the signalling connection
    // Asks for the types of the buttons that follow after the button `after`. None: the request cannot be encoded.
    std::optional<h225::NonStandardMessage> SwitchInfoReqMsg(const nsd::LastButton& after) const;

private:
    h225::GatekeeperRequest gatekeeperRequest(const CDSIPAddress& server, std::vector<uint32_t> features) const;
    h225::RegistrationRequest registrationRequest() const;
    nsd::LoginRequest loginRequest(const Login& login) const;
    std::optional<std::u16string> ttsIdentifier() const;  // the server's identifier; none for a server without "TTS"
    std::optional<std::u16string> endpointId() const;  // the server's name for the phone; none: there is no such name

    const ClientInfo& m_client;
    const RASGkInfo& m_server;
    const LocalAddresses& m_local;
};
