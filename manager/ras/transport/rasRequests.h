// The contents of the phone's RAS requests. They get their sequence number and their tokens elsewhere.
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
        bool callPresent = false;
        bool wantsButtons = false;  // even if it is the same user as before
    };

    RasRequests(const ClientInfo& client, const RASGkInfo& server, const LocalAddresses& local)
        : m_client(client), m_server(server), m_local(local) {}

    h225::GatekeeperRequest GRQMsg() const;
    h225::GatekeeperRequest ParallelGRQMsg(const CDSIPAddress& server) const;
    h225::RegistrationRequest RRQMsg(const Login& login) const;
    h225::RegistrationRequest keepAliveRRQMsg(std::chrono::seconds timeToLive) const;
    h225::UnregistrationRequest URQMsg() const;
    h225::AdmissionRequest ARQMsg() const;
    std::optional<h225::NonStandardMessage> SwitchInfoReqMsg(const nsd::LastButton& after) const;

private:
    h225::GatekeeperRequest gatekeeperRequest(const CDSIPAddress& server, std::vector<uint32_t> features) const;
    h225::RegistrationRequest registrationRequest() const;
    nsd::LoginRequest loginRequest(const Login& login) const;
    std::optional<std::u16string> ttsIdentifier() const;
    std::optional<std::u16string> endpointId() const;

    const ClientInfo& m_client;
    const RASGkInfo& m_server;
    const LocalAddresses& m_local;
};
