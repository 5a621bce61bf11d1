// An IKE session: a phase 1 SA with a gateway, and the exchanges that it protects (XAUTH, configuration mode, quick
// mode). Usually it is closed after a newer session has replaced it.
#pragma once

#include "core/log/tracedState.h"
#include "manager/vpn/ike/engine/exchangeList.h"
#include "manager/vpn/ike/engine/natKeepAlive.h"
#include "manager/vpn/ike/engine/recentSpis.h"

class IkeSession;
class QuickMode;

// How a session reaches the other sessions with the same gateway. The engine implements it.
class IkeSessions {
public:
    virtual ~IkeSessions() = default;

    virtual void closeAllBut(const IkeSession& session) = 0;  // sends no deletes: the gateway has lost the others

    // Closes the session with these cookies, because the gateway has deleted it. Replaces it only if it hasLasted() and
    // the listener no longer waits for it: otherwise the gateway has refused the phone.
    virtual void closeDeleted(OctetView cookies) = 0;

    // Initiates a new session, and negotiates new IPsec SAs for all traffic. Does nothing if a newer session is usable.
    virtual void reauthenticate(const IkeSession& old) = 0;
    virtual bool hasSuccessor(const IkeSession& old) const = 0;  // true if a newer session has negotiated IPsec SAs

    // The time since the last message to the gateway, or the maximum duration if there was none.
    virtual Scheduler::Clock::duration sinceLastSent() const = 0;

    // Called by a session that has just closed. The engine destroys it later, because its own code is still running.
    virtual void onClosed() = 0;
};

struct IkeSessionContext {
    Scheduler& scheduler;
    IkeTransport& transport;
    IpsecSas& sas;
    IkeListener& listener;
    IkeSessions& sessions;
    RecentSpis& recentSpis;
    NatKeepAlive& natKeepAlive;
};

class IkeSession {
public:
    enum class State {
        connecting,   // phase 1 is not complete yet
        established,  // phase 1 is complete; XAUTH may still follow
        expiring,     // the lifetime has expired; the gateway's messages are still handled
        closed,       // about to be removed
    };

    IkeSession(const IkeSessionContext& context, IsakmpSa sa);

    const IsakmpSa& sa() const { return m_sa; }
    State state() const { return m_state; }

    // True once the gateway has accepted the phone and its user, so that quick mode and configuration mode can start.
    bool isReady() const { return m_state == State::established && m_isReady; }

    // True while the peer has initiated phase 1 but is not authenticated yet. It may be an attacker who has spoofed the
    // gateway's address, so a failure of this session does not affect the tunnel.
    bool isPeerUnauthenticated() const { return m_state == State::connecting && m_sa.role == IkeRole::responder; }

    // True until the unauthenticated initiator has responded to the phone's first message.
    bool isHalfOpen() const {
        return isPeerUnauthenticated() && (m_sa.tunnel.mode == IkeMode::aggressive || !m_sa.keys);
    }

    // True if the session accepts requests: it is ready, or may become ready.
    bool isUsable() const {
        return !isPeerUnauthenticated() && (m_state == State::connecting || m_state == State::established);
    }
    bool hasHadTrafficSas() const { return !m_selectorsWithSas.empty(); }

    // True if the session has been established for some seconds. A gateway that deletes it earlier refuses this phone.
    bool hasLasted() const;
    // True if the gateway has refused the user's password, or the phone has refused to send one.
    bool hasLoginFailed() const { return m_hasLoginFailed; }
    // Returns std::nullopt if the session has no limit in time or is not established yet.
    std::optional<Scheduler::Clock::time_point> expiry() const { return m_expiry; }

    void start();  // initiates phase 1
    // Handles a message from the gateway. `raw` is the message as received, with its header.
    void handle(const IkePath& path, const IsakmpEnvelope& message, OctetView raw);

    // Sets the number with which the listener gets the outcome of this session (IkeListener::phase1Ended).
    void setAttempt(uint32_t attempt) { m_attempt = attempt; }
    bool isAwaited() const { return m_attempt.has_value(); }  // true until the listener gets the outcome

    // --- Requests. The IkeListener gets the results ---
    void requestConfiguration(uint32_t address);  // only when ready; 0 for any address
    void acquire(const IpsecSelector& selector);  // starts quick mode as soon as the session is ready

    // Returns false if the request does not belong to this session, or is no longer open.
    bool sendXauthReply(const XauthRequest& request);
    void sendDeletes(const std::vector<IpsecSa>& inbound);

    // Rekeys the IPsec SAs of all traffic, because the gateway may have lost the current ones. Calls handOver() instead
    // if this session cannot do so, or if the gateway has not responded to an earlier quick mode yet.
    void renew();
    void handOver();  // reauthenticates; this session closes when the new one has IPsec SAs

    // Reports the outcome to the listener if it is waiting for this session. Sends no delete to the gateway.
    void close(Phase1Outcome outcome);
    // Reports nothing to the listener. Sends a delete if the session is established, unless `notify` is `no`.
    void closeQuietly(NotifyGateway notify);

private:
    void handlePhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView raw);
    // Handles a message that belongs to an exchange under the protection of phase 1.
    void handleProtected(const IkePath& path, const IsakmpEnvelope& message, OctetView raw);
    void handleInformational(const IkePath& path, const IsakmpEnvelope& message, OctetView raw);
    // Returns std::nullopt if the message is not authentic or is a replay.
    std::optional<IsakmpBody> decryptInformational(const IsakmpEnvelope& message, OctetView raw);

    ExchangeRunner& startExchange(ExchangeType type, uint32_t messageId, std::unique_ptr<IkeExchange> exchange);
    void handleResponseTimeout(ExchangeRunner& runner);

    // --- Execute the result of an exchange ---
    void handleResult(ExchangeRunner& runner, const ExchangeResult& result);
    void sendErrorNotify(const ExchangeRunner& runner, const NotifyPayload& errorNotify);
    void continueExchange(ExchangeRunner& runner, const ExchangeResult& result);
    void install(ExchangeRunner& runner, const ExchangeResult& result, int tries);
    void finish(ExchangeRunner& runner, const ExchangeResult& result);
    void fail(ExchangeRunner& runner);

    void finishPhase1();
    void becomeReady();
    bool mustRequestAddress() const;
    void startLifetime();
    void startQuickMode(const IpsecSelector& selector);
    // Returns the quick mode of this exchange if the phone has initiated it and it is still running, otherwise nullptr.
    static const QuickMode* ownQuickMode(const ExchangeRunner& runner);
    bool awaitsSas() const;
    // Returns whether a timeout in quick mode for this traffic means that the gateway has lost the session.
    bool hasGatewayLostSession(const IpsecSelector& unanswered) const;
    void expireIfDue();  // checks the limit in kilobytes
    void expire();
    void closeOnceReplaced();

    // --- Notifications and deletes (informational.cpp) ---
    void handleInformational(const Payloads& payloads);
    void handleNotifications(const std::vector<NotifyPayload>& notifications);
    void handleNotify(const NotifyPayload& notify);
    void handleDelete(const DeletePayload& deleted);
    void handleLifetime(const NotifyPayload& notify);
    void handleNoProposal();
    void handleRefusal(const NotifyPayload& notify);

    void sendInformational(Payload payload);
    void startVovoraKeepAlives(const IpsecSaPair& pair);
    void sendKeepAliveWhenIdle(std::chrono::seconds interval);

    const IkeSessionContext m_context;
    IsakmpSa m_sa;
    TracedState<State> m_state;
    bool m_isReady = false;
    bool m_hasRequestedAddress = false;
    bool m_hadXauthRequest = false;
    bool m_hasLoginFailed = false;
    std::unique_ptr<ExchangeRunner> m_phase1;
    ExchangeList m_exchanges;
    std::vector<IpsecSelector> m_pendingSelectors;  // traffic for which quick mode starts once the session is ready
    // Traffic for which this session has negotiated SAs, perhaps expired ones.
    std::vector<IpsecSelector> m_selectorsWithSas;
    std::vector<IpsecSelector> m_selectorsInDoubt;  // those of m_selectorsWithSas whose SAs the gateway may have lost
    int m_unauthenticatedNotifications = 0;
    size_t m_firstProposal = 0;  // the first one to offer in quick mode: those before it have failed
    std::optional<uint32_t> m_attempt;
    std::optional<Scheduler::Clock::time_point> m_establishedSince;
    std::optional<Scheduler::Clock::time_point> m_expiry;
    Scheduler::Timer m_lifetimeTimer;
    Scheduler::Timer m_stepTimer;  // the timeout for XAUTH and for the address
    Scheduler::Timer m_keepAliveTimer;
};

const char* nameOf(IkeSession::State state);
