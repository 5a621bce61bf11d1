// Manages the IKE sessions: passes them the gateway's messages and the requests of ike.h. It has no sockets and no
// clock of its own, so that tests can simulate days. Not thread-safe: only the thread "ike" uses it
// (transport/ikeTask.h).
#pragma once

#include <list>

#include "core/net/rateLimiterElementLeakyBucket.h"
#include "manager/vpn/ike/engine/ikeSession.h"
#include "manager/vpn/ike/engine/natKeepAlive.h"

struct IkeStatus {
    // These three are std::nullopt while no phase 1 SA is established.
    std::optional<IkeCfgRecord> configuration;           // what the gateway has assigned to the phone, if anything
    std::optional<Phase1Info> info;                      // without `remaining`: use `expiry`
    std::optional<Scheduler::Clock::time_point> expiry;  // of the phase 1 SA; std::nullopt if it has no limit in time
    // After a failed login, the phone does not log in again automatically before this time.
    Scheduler::Clock::time_point nextLogin;
};

class IkeEngine final : private IkeSessions, private IkeTransport {
public:
    // `localAddress` is that of ike_start().
    IkeEngine(Scheduler& scheduler, IkeTransport& transport, IpsecSas& sas, IkeListener& listener,
              uint32_t localAddress);
    ~IkeEngine() override;

    void handleMessage(const IkePath& path, OctetView message);  // from the network

    // --- The requests of ike.h, documented there ---
    void startXauth(uint32_t attempt, const IkeTunnel& tunnel, const Phase1Options& options);
    void sendXauthReply(const XauthRequest& request);
    void requestConfiguration(uint32_t address);
    void acquire(const IpsecSelector& selector);
    void renew();
    void sendDeletes(const std::vector<IpsecSa>& inbound);
    void closeSessions(NotifyGateway notify);

    // The engine responds when the gateway of this tunnel initiates phase 1, and ignores all other senders. startXauth
    // calls this before it initiates phase 1.
    void setTunnel(const IkeTunnel& tunnel);

    IkeStatus status() const;
    size_t sessionCount() const { return m_sessions.size(); }

private:
    // --- IkeSessions ---
    void closeAllBut(const IkeSession& session) override;
    void closeDeleted(OctetView cookies) override;
    void reauthenticate(const IkeSession& old) override;
    bool hasSuccessor(const IkeSession& old) const override;
    Scheduler::Clock::duration sinceLastSent() const override;
    void onClosed() override;

    // --- IkeTransport: forwards everything to m_transport ---
    void send(const IkePath& path, OctetView message) override;  // also updates m_lastSent
    NatOffers natOffers() const override { return m_transport.natOffers(); }
    uint16_t portWithoutNat() const override { return m_transport.portWithoutNat(); }
    void openTcp(uint32_t gateway, std::function<void(bool isOpen)> opened) override {
        m_transport.openTcp(gateway, std::move(opened));
    }
    void closeTcp() override { m_transport.closeTcp(); }

    IkeSession& addSession(IsakmpSa sa);
    IkeSession& addInitiatorSession();
    void start(IkeSession& session);
    void acquireAll();
    void acquireByNewSession(const std::vector<IpsecSelector>& selectors);
    IkeSession* find(const IsakmpHeader& header) const;
    bool hasNewer(const IkeSession& old, bool (*condition)(const IkeSession&)) const;
    // Returns a session that is ready, otherwise one that may become ready, or nullptr if there is none.
    IkeSession* currentSession() const;

    // --- As the responder in phase 1. The initiator is the gateway, or an attacker who has spoofed its address ---
    void acceptPhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView raw);
    bool admitPhase1(ExchangeType exchange);
    bool admitDhExchange();  // returns false if there have been too many Diffie-Hellman exchanges just now
    void limitHalfOpenSessions();
    void refuseUnknownSa(const IkePath& path, const IsakmpEnvelope& message, OctetView raw);

    Scheduler& m_scheduler;
    IkeTransport& m_transport;
    const uint32_t m_localAddress;
    RecentSpis m_recentSpis;
    NatKeepAlive m_natKeepAlive;
    const IkeSessionContext m_context;
    std::optional<IkeTunnel> m_tunnel;
    Phase1Options m_options;     // of the last startXauth; also used when the engine reauthenticates
    bool m_hasFoundNat = false;  // between phone and gateway
    std::list<std::unique_ptr<IkeSession>> m_sessions;  // newest first
    Scheduler::Timer m_removalTimer;                    // removes closed sessions
    RateLimiterElementLeakyBucket m_dhLimiter;
    std::optional<Scheduler::Clock::time_point> m_lastSent;  // on the current session's path
    Scheduler::Clock::time_point m_nextLogin{};
};
