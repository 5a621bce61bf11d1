// Discovery, registration and admission: who is logged in, and at which phone.
#pragma once

#include <deque>

#include "tools/callserver/endpoint.h"
#include "tools/callserver/rasAnswers.h"

enum class RequestKind { Discovery, Login, KeepAlive, Admission };

// How the next request of a kind is answered, in place of the usual way.
struct Detour {
    std::optional<uint16_t> rejectReason;
    Octets nsd;
    std::chrono::milliseconds wait{};
};

// Where a request came from, and its answer goes: a datagram's source, or a TLS connection.
struct RasPeer {
    SocketAddress address;
    std::shared_ptr<Link> link;
};

class Gatekeeper {
public:
    using Connector = std::function<void(const Endpoint&)>;  // opens a channel to the phone

    Gatekeeper(const Configuration& configuration, const SocketAddress& server, const Descriptor& socket,
               Exchange& exchange, Connector connector);

    void receive(const Octets& encoded, const RasPeer& peer, bool answers);
    void unregister(Endpoint& endpoint, h225::UnregRequestReason reason, const std::optional<nsd::LogoutRequest>& why);
    void addDetour(RequestKind kind, Detour detour) { m_detours[kind].push_back(std::move(detour)); }
    void forgetAnswers() { m_lastAnswers.clear(); }

    // Null when there is none; of several, the one that registered last.
    Endpoint* find(const std::function<bool(const Endpoint&)>& matches);

private:
    struct Request {
        Octets encoded;
        RasPeer peer;
        uint16_t sequenceNumber = 0;
        std::string phone;
        std::shared_ptr<KeySession> session;
        Detour detour;
    };
    struct Discovery {
        std::string extension;
        h235::ClearToken challenge;
        std::shared_ptr<KeySession> session;
    };

    template <class Message>
    void serve(const Message& message, Request request, bool answers);
    void take(const h225::GatekeeperRequest& message, Request& request);
    void take(const h225::RegistrationRequest& message, Request& request);
    void take(const h225::UnregistrationRequest& message, Request& request);
    void take(const h225::AdmissionRequest& message, Request& request);
    void take(const h225::NonStandardMessage& message, Request& request);
    void keepAlive(const h225::RegistrationRequest& message, Request& request);
    bool knowsPassword(const h225::RegistrationRequest& message, const Request& request, const User& user) const;
    void logIn(const nsd::LoginRequest& login, const Request& request, const User& user);

    template <class Message>
    void answer(Message message, const Request& request, const std::string& what);
    Endpoint* endpointOf(const std::optional<std::u16string>& identifier);
    void remove(const Endpoint& endpoint);
    void transmit(const Octets& encoded, const RasPeer& peer);

    const Configuration& m_configuration;
    const RasAnswers m_answers;
    const Descriptor& m_socket;
    Exchange& m_exchange;
    const Connector m_connect;

    std::list<Endpoint> m_endpoints;
    KeySession::MasterKeys m_masterKeys;
    std::map<RequestKind, std::deque<Detour>> m_detours;
    uint16_t m_sequenceNumber = 0;

    // By the phone's address and port.
    std::map<std::string, Discovery> m_discoveries;
    std::map<std::string, std::pair<Octets, Octets>> m_lastAnswers;  // a second challenge would spoil the first
    std::map<std::string, Subscription> m_waiting;
};
