// Handles RAS requests (discovery, registration, admission), and keeps the list of registered phones.
#pragma once

#include <deque>

#include "tools/callserver/endpoint.h"
#include "tools/callserver/rasResponses.h"

enum class RequestKind { Discovery, Login, KeepAlive, Admission };

// A response that a command has configured for the next request of a kind. All members are optional.
struct PlannedResponse {
    std::optional<uint16_t> rejectReason;  // rejects the request, with one of the reject reasons in h225.h
    Octets nsd;                            // an encoded non-standard message that replaces the one in the response
    std::chrono::milliseconds wait{};      // delays the response, and sends RequestInProgress first
};

// The sender of a request, to which the response is sent.
struct RasPeer {
    SocketAddress address;
    std::shared_ptr<Link> link;  // the TLS connection; nullptr for UDP
};

class Gatekeeper {
public:
    using Connector = std::function<void(const Endpoint&)>;  // opens a channel to the phone

    Gatekeeper(const Configuration& configuration, const SocketAddress& server, const Descriptor& socket,
               Exchange& exchange, Connector connector);

    // Logs a request, and handles it if `responds` is true.
    void receive(const Octets& encoded, const RasPeer& peer, bool responds);
    // Unregisters a phone, and deletes `endpoint`. `why` is an additional reason in a non-standard message.
    void unregister(Endpoint& endpoint, h225::UnregRequestReason reason, const std::optional<nsd::LogoutRequest>& why);
    // Plans are queued: each applies to one request of this kind.
    void planResponse(RequestKind kind, PlannedResponse plan) { m_plannedResponses[kind].push_back(std::move(plan)); }
    // Clears the previous responses, so that a retransmitted request is handled again.
    void clearResponses() { m_lastResponses.clear(); }

    // Returns the registered phone for which `matches` returns true, the last to register if there are several, or
    // nullptr if there is none.
    Endpoint* find(const std::function<bool(const Endpoint&)>& matches);

private:
    struct Request {
        Octets encoded;
        RasPeer peer;
        uint16_t sequenceNumber = 0;
        std::string phone;
        std::shared_ptr<KeySession> session;
        PlannedResponse plan;
    };
    struct Discovery {
        std::string extension;
        h235::ClearToken challenge;
        std::shared_ptr<KeySession> session;
    };

    template <class Message>
    void serve(const Message& message, Request request, bool responds);
    void handle(const h225::GatekeeperRequest& message, Request& request);
    void handle(const h225::RegistrationRequest& message, Request& request);
    void handle(const h225::UnregistrationRequest& message, Request& request);
    void handle(const h225::AdmissionRequest& message, Request& request);
    void handle(const h225::NonStandardMessage& message, Request& request);
    void keepAlive(const h225::RegistrationRequest& message, Request& request);
    bool knowsPassword(const h225::RegistrationRequest& message, const Request& request, const User& user) const;
    void logIn(const nsd::LoginRequest& login, const Request& request, const User& user);

    template <class Message>
    void respond(Message message, const Request& request, const std::string& what);
    Endpoint* endpointOf(const std::optional<std::u16string>& identifier);
    void remove(const Endpoint& endpoint);
    void transmit(const Octets& encoded, const RasPeer& peer);

    const Configuration& m_configuration;
    const RasResponses m_responses;
    const Descriptor& m_socket;
    Exchange& m_exchange;
    const Connector m_connect;

    std::list<Endpoint> m_endpoints;
    KeySession::MasterKeys m_masterKeys;
    std::map<RequestKind, std::deque<PlannedResponse>> m_plannedResponses;
    uint16_t m_sequenceNumber = 0;

    // The keys of these maps are the phone's address and port.
    std::map<std::string, Discovery> m_discoveries;
    // The last request and its response, which is sent again if the phone retransmits the request.
    std::map<std::string, std::pair<Octets, Octets>> m_lastResponses;
    std::map<std::string, Subscription> m_waiting;  // timers of delayed responses
};
