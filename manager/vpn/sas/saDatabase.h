// Holds the SAs in use, and finds those for a packet. IKE adds and removes SAs, and the PacketHook encrypts and
// decrypts with them. Thread-safe. IPv4 addresses are in host byte order.
//
// Pairs are shared pointers, so that a packet can still use a pair that has been removed.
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

// The requests of the database to IKE. These functions must not block.
struct IkeRequests {
    // Agrees on SAs for this traffic.
    std::function<void(const IpsecSelector&)> acquire = isakmpAcquire;
    // Tells the gateway that the phone has removed these SAs.
    std::function<void(const std::vector<IpsecSa>&)> sendDeletes = isakmpSendDeletes;
    // Agrees on new SAs for all traffic, because the gateway may have lost the current ones.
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
    void endAll();  // removes all SAs and notifies the gateway; the networks stay
    // Removes all SAs and networks without notifying the gateway. isProtected() still returns true for the old
    // networks.
    void clear();
    bool isComplete();  // whether every network has SAs; also true without networks

    // --- For the PacketHook ---
    enum class PacketPolicy {
        tunnel,  // the packet belongs in the tunnel
        clear,   // the packet is for the gateway itself, and is not encrypted
        none,    // the addresses match no network of the tunnel; the caller decides what to do
    };
    struct Route {
        PacketPolicy policy = PacketPolicy::none;
        TunnelNetwork network;         // for `tunnel`
        std::shared_ptr<SaPair> pair;  // for `tunnel`; nullptr if there is none yet and IKE has been asked for one
    };
    // Returns how to send a packet between these addresses. Asks IKE for SAs if there are none or they expire soon.
    Route routeFor(uint32_t source, uint32_t destination);

    // Returns whether the address is behind the gateway, even if the tunnel is not up.
    bool isProtected(uint32_t address) const;

    // Returns the pair that decrypts a received packet with this SPI, or nullptr if the SPI is unknown or the pair has
    // expired. If the pair was on standby, the phone now also sends with it.
    std::shared_ptr<SaPair> receiverOf(uint32_t gateway, IpsecProtocol protocol, uint32_t spi);

    // Call when the gateway has used up its sequence numbers. The pair stays for half a minute at most, for packets in
    // transit.
    void retire(SaPair& pair);
    // Call when the phone has used up its sequence numbers. The pair ends immediately, since none may be repeated.
    void drop(SaPair& pair);

    // Call these for each packet sent through the tunnel, and for each authenticated packet from the gateway. If the
    // gateway seems to have lost the SAs, recordSent() asks IKE for new ones.
    void recordSent();
    void recordReceived();

    // --- For IKE; see IpsecSas ---
    bool install(const IpsecSaPair& pair) override;
    void remove(uint32_t outboundSpi) override;
    void removeAllOf(uint32_t gateway) override;
    void setLifetime(uint32_t spi, std::chrono::seconds lifetime, uint32_t kilobytes) override;
    uint32_t unusedSpi(uint32_t proposed) override;
    bool hasSas(uint32_t gateway) override;
    std::vector<IpsecSelector> selectors(uint32_t gateway) override;
    std::optional<IpsecTraffic> lastTraffic(uint32_t gateway) override;

    // --- For displays of the tunnel's state ---
    struct Info {
        IpsecSa sa;
        uint16_t group = 0;                 // the Diffie-Hellman group for perfect forward secrecy; 0 for none
        std::chrono::seconds remaining{0};  // until it expires; also 0 if it does not expire
    };
    std::optional<Info> ipsec_get_sa_info();  // of the newest pair with ESP, if any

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
        bool needsSuccessor = false;  // IKE must agree on a successor
    };
    Choice choosePair(const TunnelNetwork& network);
    // Records a request to IKE for SAs for this network. Returns false if the previous request was less than two
    // seconds ago: the caller must then not send another one.
    bool recordRequest(const TunnelNetwork& network);
    bool applyLifetime(const Lifetime& notified);  // returns false if there is no pair with this SPI
    void updateStates();                           // also removes pairs that have ended

    const IkeRequests m_ike;
    const std::function<Clock::time_point()> m_now;
    mutable Mutex m_mutex;  // guards the members below
    std::vector<TunnelNetwork> m_networks;
    std::vector<Ipv4Network> m_protectedNetworks;  // behind the gateway; stays when m_networks is cleared
    Pairs m_pairs;
    std::vector<Lifetime> m_earlyLifetimes;                // for pairs that are not installed yet
    std::map<uint32_t, Clock::time_point> m_lastRequests;  // when IKE was last asked, by the network's address
    std::optional<Clock::time_point> m_lastSent;
    GatewaySilence m_silence;
};
