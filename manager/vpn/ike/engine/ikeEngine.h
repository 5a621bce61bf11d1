// Holds the phone's IKE sessions, and passes the listener's requests to them. It has no sockets and no clock of its
// own, so tests can run days of it in no time. Belongs to the thread "ike" (transport/ikeTask.h).
#pragma once

#include <list>

#include "core/net/rateLimiterElementLeakyBucket.h"
#include "manager/vpn/ike/engine/ikeSession.h"
#include "manager/vpn/ike/engine/natKeepAlive.h"

struct IkeStatus {
    // These three are empty while no phase 1 is established.
    std::optional<IkeCfgRecord> configuration;           // what the gateway has lent the phone; none: nothing
    std::optional<Phase1Info> info;                      // without `remaining`: use `expiry`
    std::optional<Scheduler::Clock::time_point> expiry;  // when phase 1 ends; none: it has no limit in time
    // After a failed login the phone logs in again by itself only from this time on.
    Scheduler::Clock::time_point nextLogin;
};

class IkeEngine final : private IkeSessions, private IkeTransport {
public:
    // `localAddress` is that of ike_start().
    IkeEngine(Scheduler& scheduler, IkeTransport& transport, IpsecSas& sas, IkeListener& listener,
              uint32_t localAddress);
    ~IkeEngine() override;

    void received(const IkePath& path, OctetView message);  // a message from the network

    // --- The requests of ike.h, which explains them ---
    void startXauth(uint32_t attempt, const IkeTunnel& tunnel, const Phase1Options& options);
    void sendXauthReply(const XauthRequest& request);
    void requestConfiguration(uint32_t address);
    void acquire(const IpsecSelector& selector);
    void renew();  // agrees on new SAs for all traffic
    void sendDeletes(const std::vector<IpsecSa>& inbound);
    void closeSessions(NotifyGateway notify);  // the SAs for traffic stay

    // From now on the engine answers when the gateway of this tunnel begins a phase 1. It ignores all other gateways.
    // When startXauth begins a phase 1, it calls this.
    void setTunnel(const IkeTunnel& tunnel);

    IkeStatus status() const;
    size_t sessionCount() const { return m_sessions.size(); }

private:
    // --- What the sessions need of each other; IkeSessions explains it ---
    void closeAllBut(const IkeSession& session) override;
    void closeDeleted(OctetView cookies) override;
    void reauthenticate(const IkeSession& old) override;
    bool hasSuccessor(const IkeSession& old) const override;
    Scheduler::Clock::duration sinceLastSent() const override;
    void onClosed() override;

    // Passes everything on to m_transport, and notes when something has been sent to the tunnel's gateway.
    void send(const IkePath& path, OctetView message) override;
    NatOffers natOffers() const override { return m_transport.natOffers(); }
    uint16_t portWithoutNat() const override { return m_transport.portWithoutNat(); }
    void openTcp(uint32_t gateway, std::function<void(bool isOpen)> opened) override {
        m_transport.openTcp(gateway, std::move(opened));
    }
    void closeTcp() override { m_transport.closeTcp(); }

    IkeSession& addSession(IsakmpSa sa);
    IkeSession& addOwnSession();  // which the phone begins
    void start(IkeSession& session);
    void acquireAll();
    void acquireByNewSession(const std::vector<IpsecSelector>& selectors);
    IkeSession* find(const IsakmpHeader& header) const;
    bool hasNewer(const IkeSession& old, bool (*condition)(const IkeSession&)) const;
    IkeSession* current() const;  // one that is ready, or else one that may become ready; null: there is none

    // --- A phase 1 that the other side begins: the gateway, or a stranger who has forged its address ---
    void acceptCaller(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);
    bool admitCaller(ExchangeType exchange);
    bool takeKeyAllowance();  // limits how often the phone computes keys for such callers; false: not now
    void makeRoomForCaller();
    void refuseUnknown(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);

    Scheduler& m_scheduler;
    IkeTransport& m_transport;
    const uint32_t m_localAddress;
    RecentSpis m_recentSpis;
    NatKeepAlive m_natKeepAlive;
    const IkeSessionContext m_context;
    std::optional<IkeTunnel> m_tunnel;
    Phase1Options m_options;     // of the last startXauth; also for sessions that the engine begins by itself
    bool m_hasFoundNat = false;  // between phone and gateway
    std::list<std::unique_ptr<IkeSession>> m_sessions;  // the newest first
    Scheduler::Timer m_removalTimer;                    // removes closed sessions
    RateLimiterElementLeakyBucket m_keyAllowance;
    std::optional<Scheduler::Clock::time_point> m_lastSent;  // to the tunnel's gateway
    Scheduler::Clock::time_point m_nextLogin{};
};
