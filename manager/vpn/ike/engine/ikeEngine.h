// All negotiations of the phone. Messages and time come from outside, so tests run days of it without a socket.
#pragma once

#include <list>

#include "core/net/rateLimiterElementLeakyBucket.h"
#include "manager/vpn/ike/engine/natKeepAlive.h"
#include "manager/vpn/ike/engine/negotiation.h"

struct IkeStatus {  // without a phase 1 only the last
    std::optional<IkeCfgRecord> configuration;
    std::optional<Phase1Facts> facts;  // but for what is left of its time
    std::optional<Agenda::Clock::time_point> expiry;
    Agenda::Clock::time_point nextLogin;  // that nobody asks for
};

class IkeEngine final : private NegotiationFamily, private IkeTransport {
public:
    IkeEngine(Agenda& agenda, IkeTransport& transport, IpsecSas& sas, IkeOwner& owner, uint32_t localAddress);
    ~IkeEngine() override;

    void received(const IkePath& path, OctetView message);

    void know(const IkeTunnel& tunnel);  // whose gateway may begin
    void startXauth(uint32_t attempt, const IkeTunnel& tunnel, const Phase1Options& options);
    void answerXauth(const XauthRequest& request);
    void requestConfiguration(uint32_t address);
    void acquire(const IpsecSelector& selector);
    void renew();
    void tellOfDeleted(const std::vector<IpsecSa>& inbound);
    void deleteSas(TellGateway tell);

    IkeStatus status() const;
    size_t negotiations() const { return m_negotiations.size(); }

private:
    void endOthersThan(const Negotiation& newest) override;
    void endNamed(OctetView cookies) override;
    void replace(const Negotiation& old) override;
    bool isReplaced(const Negotiation& old) const override;
    Agenda::Clock::duration sinceLastSent() const override;
    void hasDied() override;

    // Passes everything on, and notes when the tunnel's gateway has got something.
    void send(const IkePath& path, OctetView message) override;
    NatOffers natOffers() const override { return m_transport.natOffers(); }
    uint16_t firstPort() const override { return m_transport.firstPort(); }
    void openTcp(uint32_t gateway, std::function<void(bool isOpen)> opened) override {
        m_transport.openTcp(gateway, std::move(opened));
    }
    void closeTcp() override { m_transport.closeTcp(); }

    Negotiation& create(IsakmpSa sa);
    Negotiation& create();  // for the phone's own tunnel
    void begin(Negotiation& negotiation);
    void acquireAll();
    void acquireAnew(const std::vector<IpsecSelector>& selectors);  // under a new phase 1
    Negotiation* find(const IsakmpHeader& header) const;
    bool hasNewer(const Negotiation& old, bool (*condition)(const Negotiation&)) const;
    Negotiation* current() const;  // one that is ready, else one that goes on
    void answerCall(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);
    bool mayBeCalledBy(ExchangeType exchange);
    bool mayCompute();  // for somebody who may be a stranger
    void makeRoomForCaller();
    void refuseStranger(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);

    Agenda& m_agenda;
    IkeTransport& m_transport;
    const uint32_t m_localAddress;
    RecentSpis m_recentSpis;
    NatKeepAlive m_natKeepAlive;
    const IkeSurroundings m_around;
    std::optional<IkeTunnel> m_tunnel;
    Phase1Options m_options;     // of the last attempt, and so of those that follow it unasked
    bool m_hasFoundNat = false;  // on the way to its gateway
    std::list<std::unique_ptr<Negotiation>> m_negotiations;  // the newest first
    Agenda::Timer m_reaper;
    RateLimiterElementLeakyBucket m_keysForStrangers;
    std::optional<Agenda::Clock::time_point> m_lastSent;
    Agenda::Clock::time_point m_nextLogin{};
};
