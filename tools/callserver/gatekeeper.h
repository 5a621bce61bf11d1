// Answers the phones' requests of registration, and knows who is logged in at which phone.
#pragma once

#include <deque>

#include "tools/callserver/endpoint.h"
#include "tools/callserver/rasAnswers.h"

enum class RequestKind { Discovery, Login, KeepAlive, Admission };

// How the next request of a kind is answered, if a command has planned it. All parts may be left out.
struct PlannedAnswer {
    std::optional<uint16_t> rejectReason;  // refuses the request; a number of the reject reasons in h225.h
    Octets nsd;                            // an encoded non-standard message, in place of the answer's usual one
    std::chrono::milliseconds wait{};      // before the answer; the phone is told to be patient
};

// Where a request has come from, and where its answer goes.
struct RasPeer {
    SocketAddress address;
    std::shared_ptr<Link> link;  // the TLS connection; null for UDP
};

class Gatekeeper {
public:
    using Connector = std::function<void(const Endpoint&)>;  // opens a channel to the phone

    Gatekeeper(const Configuration& configuration, const SocketAddress& server, const Descriptor& socket,
               Exchange& exchange, Connector connector);

    // Prints a request, and answers it only if `answers`.
    void receive(const Octets& encoded, const RasPeer& peer, bool answers);
    // Ends a phone's registration, and tells the phone. Deletes `endpoint`. why: the server's own reason, if any.
    void unregister(Endpoint& endpoint, h225::UnregRequestReason reason, const std::optional<nsd::LogoutRequest>& why);
    // For the next request of this kind, after those that have a plan already.
    void planAnswer(RequestKind kind, PlannedAnswer plan) { m_plannedAnswers[kind].push_back(std::move(plan)); }
    // The next request gets a new answer, even if it repeats the request before.
    void clearAnswers() { m_lastAnswers.clear(); }

    // The registered phone for which `matches` is true; of several, the phone that has registered last. Null when there
    // is none.
    Endpoint* find(const std::function<bool(const Endpoint&)>& matches);

private:
    struct Request {
        Octets encoded;
        RasPeer peer;
        uint16_t sequenceNumber = 0;
        std::string phone;
        std::shared_ptr<KeySession> session;
        PlannedAnswer plan;
    };
    struct Discovery {
        std::string extension;
        h235::ClearToken challenge;
        std::shared_ptr<KeySession> session;
    };

    template <class Message>
    void serve(const Message& message, Request request, bool answers);
    void handle(const h225::GatekeeperRequest& message, Request& request);
    void handle(const h225::RegistrationRequest& message, Request& request);
    void handle(const h225::UnregistrationRequest& message, Request& request);
    void handle(const h225::AdmissionRequest& message, Request& request);
    void handle(const h225::NonStandardMessage& message, Request& request);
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
    std::map<RequestKind, std::deque<PlannedAnswer>> m_plannedAnswers;
    uint16_t m_sequenceNumber = 0;

    // The keys of the next three maps are the phone's address and port.
    std::map<std::string, Discovery> m_discoveries;
    // The last request and its answer: when the phone repeats the request, it gets the same answer.
    std::map<std::string, std::pair<Octets, Octets>> m_lastAnswers;
    std::map<std::string, Subscription> m_waiting;  // answers that come later
};
