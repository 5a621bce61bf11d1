// Holds the SAs in use, and finds those for a packet. IKE adds and removes SAs; the PacketHook encrypts and decrypts
// with them. Any task may call it. Addresses are IPv4, with the first octet in the most significant byte.
//
// Pairs are shared pointers: a packet keeps its pair, even if that is removed from the list meanwhile.
#pragma once

#include <functional>
#include <memory>

#include "manager/vpn/sas/gatewaySilence.h"
#include "manager/vpn/sas/saPair.h"
#include "platform/tasks/mutex.h"

// A network behind the gateway.
struct TunnelNetwork {
    uint32_t gateway = 0;
    uint32_t localEndpoint = 0;  // the phone's address outside the tunnel
    IpsecSelector selector;

    bool operator==(const TunnelNetwork&) const = default;
};

// What the database asks of IKE. None of these functions may wait.
struct IkeRequests {
    // Agrees on SAs for this traffic.
    std::function<void(const IpsecSelector&)> acquire = isakmpAcquire;
    // Tells the gateway that the phone has removed these SAs.
    std::function<void(const std::vector<IpsecSa>&)> sendDeletes = isakmpSendDeletes;
    // Agrees on new SAs for all traffic, because the gateway may have forgotten the present ones.
    std::function<void()> renew = isakmpRenew;

private:
    static void isakmpAcquire(const IpsecSelector& selector);
    static void isakmpSendDeletes(const std::vector<IpsecSa>& inbound);
    static void isakmpRenew();
};

class SaDatabase : public IpsecSas {
public:
    using Clock = SaPair::Clock;
    explicit SaDatabase(IkeRequests ike = {}, std::function<Clock::time_point()> now = Clock::now)
        : m_ike(std::move(ike)), m_now(std::move(now)) {}

    // --- For the VpnTunnel ---
    void setNetworks(std::vector<TunnelNetwork> networks);  // replaces the networks; the SAs stay
    void endAll();                                          // removes all SAs and tells the gateway; the networks stay
    // Removes all SAs and networks without a word to the gateway. isProtected() still answers for the old networks.
    void clear();
    bool isComplete();  // every network has SAs; true also without networks

    // --- For the PacketHook ---
    enum class PacketPolicy {
        tunnel,  // the packet belongs into the tunnel
        clear,   // the packet is for the gateway itself, and is not encrypted
        none,    // the addresses fit no network of the tunnel; the caller decides whether to let it pass unencrypted
    };
    struct Route {
        PacketPolicy policy = PacketPolicy::none;
        TunnelNetwork network;         // with `tunnel`
        std::shared_ptr<SaPair> pair;  // with `tunnel`; null: there is none now, and IKE has been asked for one
    };
    // How a packet between these addresses leaves. Asks IKE for SAs if there are none, or if their life ends soon.
    Route routeFor(uint32_t source, uint32_t destination);

    // The address lies behind the gateway, whether the tunnel is up or not.
    bool isProtected(uint32_t address) const;

    // The pair that decrypts a received packet with this SPI. If it was on standby, the phone now also sends with it.
    // Null: the SPI is unknown, or the life of its pair is over.
    std::shared_ptr<SaPair> receiverOf(uint32_t gateway, IpsecProtocol protocol, uint32_t spi);

    // The gateway has used up its sequence numbers: the pair lasts half a minute at most, for packets on their way.
    void retire(SaPair& pair);
    // The phone has used up its sequence numbers, and must not repeat one: the pair ends at once.
    void drop(SaPair& pair);

    // Call these for each packet sent through the tunnel, and for each one that only the gateway can have sent. When
    // the gateway seems to have forgotten the SAs, recordSent() asks IKE for new ones.
    void recordSent();
    void recordReceived();

    // --- For IKE; IpsecSas explains them ---
    bool install(const IpsecSaPair& pair) override;
    void remove(uint32_t outboundSpi) override;
    void removeAllOf(uint32_t gateway) override;
    void setLifetime(uint32_t spi, std::chrono::seconds lifetime, uint32_t kilobytes) override;
    uint32_t unusedSpi(uint32_t proposed) override;
    bool hasSas(uint32_t gateway) override;
    std::vector<IpsecSelector> selectors(uint32_t gateway) override;
    std::optional<IpsecTraffic> lastTraffic(uint32_t gateway) override;

    // --- For those who show the state of the tunnel ---
    struct Info {
        IpsecSa sa;
        uint16_t group = 0;                 // the Diffie-Hellman group for perfect forward secrecy; 0: none
        std::chrono::seconds remaining{0};  // of the lifetime; 0 also if it has no limit
    };
    std::optional<Info> ipsec_get_sa_info();  // of the newest pair with ESP; none: there is none

private:
    using Pairs = std::vector<std::shared_ptr<SaPair>>;  // the newest first
    struct Lifetime {
        uint32_t spi;
        std::chrono::seconds lifetime;
        uint32_t kilobytes;
    };

    const TunnelNetwork* networkOf(uint32_t source, uint32_t destination) const;
    const TunnelNetwork* networkOf(const IpsecSelector& selector) const;
    struct Choice {
        std::shared_ptr<SaPair> pair;
        bool needsAnother = false;  // IKE must agree on a successor
    };
    Choice choosePair(const TunnelNetwork& network);
    // True: ask IKE for SAs for this network. Then it answers false for two seconds.
    bool takeTurnToAsk(const TunnelNetwork& network);
    bool applyLifetime(const Lifetime& notified);  // false: there is no pair with this SPI
    void updateStates();                           // of all pairs, and removes those that have ended

    const IkeRequests m_ike;
    const std::function<Clock::time_point()> m_now;
    mutable Mutex m_mutex;  // for all that follows
    std::vector<TunnelNetwork> m_networks;
    std::vector<Ipv4Network> m_protected;  // behind the gateway; stays when m_networks is cleared
    Pairs m_pairs;
    std::vector<Lifetime> m_earlyLifetimes;         // for pairs that are not installed yet
    std::map<uint32_t, Clock::time_point> m_asked;  // when IKE was last asked, by the network's address
    std::optional<Clock::time_point> m_lastSent;
    GatewaySilence m_silence;
};
