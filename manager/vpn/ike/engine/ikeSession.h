// One phase 1 with a gateway, and everything that is negotiated under its protection: XAUTH, the phone's address, and
// the SAs that encrypt the traffic. Usually it lives until a later session has taken its place.
#pragma once

#include "manager/vpn/ike/engine/exchangeList.h"
#include "manager/vpn/ike/engine/natKeepAlive.h"
#include "manager/vpn/ike/engine/recentSpis.h"

class IkeSession;
class QuickMode;

// What a session asks of the others with the same gateway. The engine answers.
class IkeSessions {
public:
    virtual ~IkeSessions() = default;

    virtual void closeAllBut(const IkeSession& session) = 0;  // without telling the gateway, which has forgotten them

    // Closes the session with these cookies, which the gateway has deleted. Another one takes its place only if the
    // deleted one hasLasted() and the listener no longer waits for it. Otherwise the gateway has refused the phone.
    virtual void closeDeleted(OctetView cookies) = 0;

    // Begins another session and agrees on new SAs for all traffic. Does nothing if a later session is usable.
    virtual void reauthenticate(const IkeSession& old) = 0;
    virtual bool hasSuccessor(const IkeSession& old) const = 0;  // a later session already has SAs for traffic

    // The time since any session has sent the gateway a message. The longest duration: none has.
    virtual Scheduler::Clock::duration sinceLastSent() const = 0;

    // For a session that has just closed. It is destroyed later, because its own code is still running.
    virtual void onClosed() = 0;
};

// What all sessions share.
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
        expiring,     // the lifetime is over; the gateway's messages are still understood
        closed,       // will be removed
    };

    IkeSession(const IkeSessionContext& context, IsakmpSa sa);

    const IsakmpSa& sa() const { return m_sa; }
    State state() const { return m_state; }

    // The gateway has accepted phone and user, so SAs and an address can be asked for.
    bool isReady() const { return m_state == State::established && m_isReady; }

    // Somebody has begun this phase 1 from the gateway's address, and has not proved yet to be the gateway. What goes
    // wrong with such a session says nothing about the tunnel.
    bool isPeerUnauthenticated() const { return m_state == State::connecting && m_sa.role == IkeRole::responder; }

    // True only for an unproven caller who has not yet answered the phone's first message.
    bool isCallerSilent() const {
        return isPeerUnauthenticated() && (m_sa.tunnel.mode == IkeMode::aggressive || !m_sa.keys);
    }

    // Requests can be given to this session: it is ready, or will be when all goes well.
    bool isUsable() const {
        return !isPeerUnauthenticated() && (m_state == State::connecting || m_state == State::established);
    }
    bool hasHadTrafficSas() const { return !m_withSas.empty(); }

    // Established for more than some seconds. A gateway that deletes a session earlier does not want this phone.
    bool hasLasted() const;
    // The gateway has refused the user's password, or the phone has refused to send one.
    bool hasLoginFailed() const { return m_hasLoginFailed; }
    // None: the session has no limit in time, or is not established yet.
    std::optional<Scheduler::Clock::time_point> expiry() const { return m_expiry; }

    void start();  // sends the first message
    // Handles a message of the gateway. `whole` is the message with its header, as it came.
    void handle(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);

    // The listener waits for this session. IkeListener::phase1Ended will tell the outcome with this number.
    void setAttempt(uint32_t attempt) { m_attempt = attempt; }
    bool isAwaited() const { return m_attempt.has_value(); }  // false once the listener has been told the outcome

    // What the listener wants. IkeListener gets the results.
    void requestConfiguration(uint32_t address);  // for a ready session: asks for this address again; 0: for any
    void acquire(const IpsecSelector& selector);  // agrees on SAs for this traffic, as soon as the session is ready

    bool sendXauthReply(const XauthRequest& request);       // false: this session has no such request, or not any more
    void sendDeletes(const std::vector<IpsecSa>& inbound);  // tells the gateway that the phone has dropped these SAs

    // Agrees on new SAs for all traffic, because the gateway may have forgotten the present ones. Does handOver()
    // instead if this session cannot ask for them, or if the gateway still owes an answer to an earlier request.
    void renew();
    void handOver();  // another session takes over. This one closes when the other has SAs for traffic

    // Tells the listener, if the listener still waits for anything here. Does not tell the gateway.
    void close(Phase1Outcome outcome);
    // Does not tell the listener. With NotifyGateway::yes it tells the gateway, if the session is established.
    void closeQuietly(NotifyGateway notify);

private:
    void handlePhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);
    void handleUnderPhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);
    void handleInformational(const IkePath& path, const IsakmpEnvelope& message);
    // The decrypted message. None: it cannot be verified, or has come before.
    std::optional<IsakmpBody> verifiedInformation(const IsakmpEnvelope& message);

    ExchangeRunner& startExchange(ExchangeType type, uint32_t messageId, std::unique_ptr<IkeExchange> exchange);
    void handleSilence(ExchangeRunner& runner);  // the gateway has not answered, in spite of all repetitions

    // --- What an exchange has answered to the gateway's message ---
    void handleAnswer(ExchangeRunner& runner, const ExchangeResult& answer);
    void sendComplaint(const ExchangeRunner& runner, const NotifyPayload& complaint);
    void continueExchange(ExchangeRunner& runner, const ExchangeResult& answer);
    void install(ExchangeRunner& runner, const ExchangeResult& answer, int tries);
    void finish(ExchangeRunner& runner, const ExchangeResult& answer);
    void fail(ExchangeRunner& runner);

    void finishPhase1();
    void becomeReady();
    bool mustAskForAddress() const;
    void startLifetime();
    void startQuickMode(const IpsecSelector& selector);
    // The quick mode of this exchange, if the phone has begun it and does not know its outcome yet. Otherwise null.
    static const QuickMode* ownQuickMode(const ExchangeRunner& runner);
    bool awaitsSas() const;
    // The gateway has not answered the request for SAs for this traffic. True: it knows this session no more.
    bool hasGatewayForgotten(const IpsecSelector& unanswered) const;
    void expireIfDue();  // by the octets that have been encrypted
    void expire();
    void closeOnceReplaced();

    // --- What the gateway tells beside the exchanges (notices.cpp) ---
    void handleNotice(const Payloads& payloads);
    void handleNotice(const std::vector<NotifyPayload>& notices);
    void handleNotice(const NotifyPayload& notify);
    void handleNotice(const DeletePayload& deleted);
    void handleLifetime(const NotifyPayload& notify);
    void handleNoProposal();
    void handleRefusal(const NotifyPayload& notify);

    void sendInformation(Payload payload);
    void startVovoraKeepAlives(const IpsecSaPair& pair);
    void sendKeepAliveWhenIdle(std::chrono::seconds interval);

    const IkeSessionContext m_context;
    IsakmpSa m_sa;
    State m_state = State::connecting;
    bool m_isReady = false;
    bool m_hasAskedForAddress = false;
    bool m_wasAskedForUser = false;
    bool m_hasLoginFailed = false;
    std::unique_ptr<ExchangeRunner> m_phase1;
    ExchangeList m_exchanges;
    std::vector<IpsecSelector> m_pending;  // traffic for which SAs are wanted once the session is ready
    std::vector<IpsecSelector> m_withSas;  // traffic that has got SAs from this session, which may have ended since
    std::vector<IpsecSelector> m_inDoubt;  // the part of m_withSas whose SAs the gateway may have forgotten
    int m_unverifiedNotices = 0;
    size_t m_firstOffer = 0;  // quick mode begins with this one of the phone's offers; those before it have failed
    std::optional<uint32_t> m_attempt;
    std::optional<Scheduler::Clock::time_point> m_establishedSince;
    std::optional<Scheduler::Clock::time_point> m_expiry;
    Scheduler::Timer m_lifetimeTimer;
    Scheduler::Timer m_stepTimer;  // limits the time for XAUTH and for the address
    Scheduler::Timer m_keepAliveTimer;
};
