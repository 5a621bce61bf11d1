// The SAs in use, and whose traffic they carry. IKE fills it; the packets take from it.
//
// A pair is shared: whoever has a packet in hand keeps his, whatever happens to the list meanwhile.
#pragma once

#include <functional>
#include <memory>

#include "manager/vpn/sas/gatewaySilence.h"
#include "manager/vpn/sas/saPair.h"
#include "platform/tasks/mutex.h"

// A network behind the gateway, and what of the phone's side may speak with it.
struct TunnelNetwork {
    uint32_t gateway = 0;
    uint32_t localEndpoint = 0;  // the phone's address outside the tunnel
    IpsecSelector selector;

    bool operator==(const TunnelNetwork&) const = default;
};

// What the SAs ask of IKE. Neither may wait.
struct SaWishes {
    std::function<void(const IpsecSelector&)> needed = isakmpAcquires;
    std::function<void(const std::vector<IpsecSa>&)> gone = isakmpTells;
    std::function<void()> doubted = isakmpRenews;  // the gateway may have forgotten them all

private:
    static void isakmpAcquires(const IpsecSelector& selector);
    static void isakmpTells(const std::vector<IpsecSa>& inbound);
    static void isakmpRenews();
};

class SaDatabase : public IpsecSas {
public:
    using Clock = SaPair::Clock;
    explicit SaDatabase(SaWishes wishes = {}, std::function<Clock::time_point()> now = Clock::now)
        : m_wishes(std::move(wishes)), m_now(std::move(now)) {}

    // --- For the tunnel ---
    void setNetworks(std::vector<TunnelNetwork> networks);
    void endAll();      // and the gateway is told
    void clear();       // forgets them
    bool isComplete();  // every network has its pair

    // --- For the packets ---
    enum class Way { tunnel, clear, none };
    struct Road {
        Way way = Way::none;
        TunnelNetwork network;
        std::shared_ptr<SaPair> pair;  // of a tunnel; null while there is none, and IKE is asked for one
    };
    Road roadFor(uint32_t source, uint32_t destination);
    bool isGateway(uint32_t address) const;
    std::shared_ptr<SaPair> receiverOf(uint32_t gateway, IpsecProtocol protocol, uint32_t spi);  // null: unknown
    // Its sequence numbers are used up: theirs, or ours, and then it can send no more.
    void retire(SaPair& pair);
    void drop(SaPair& pair);
    void noteSent();
    void noteReceived();  // what only the gateway can have sent

    // --- For IKE ---
    bool install(const IpsecSaPair& pair) override;
    void end(uint32_t outboundSpi) override;
    void endAllOf(uint32_t gateway) override;
    void setLifetime(uint32_t spi, std::chrono::seconds lifetime, uint32_t kilobytes) override;
    uint32_t freeSpi(uint32_t proposed) override;
    bool hasSas(uint32_t gateway) override;
    std::vector<IpsecSelector> selectors(uint32_t gateway) override;
    std::optional<IpsecTraffic> lastTraffic(uint32_t gateway) override;

    // --- For those who show what is in use ---
    struct Facts {
        IpsecSa sa;
        uint16_t group = 0;
        std::chrono::seconds remaining{0};
    };
    std::optional<Facts> ipsec_get_sa_info();  // of the newest pair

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
        bool needsAnother = false;
    };
    Choice choose(const TunnelNetwork& network);
    bool mayAsk(const TunnelNetwork& network);
    bool applyLifetime(const Lifetime& wish);
    void grow();

    const SaWishes m_wishes;
    const std::function<Clock::time_point()> m_now;
    mutable Mutex m_mutex;
    std::vector<TunnelNetwork> m_networks;
    Pairs m_pairs;
    std::vector<Lifetime> m_earlyLifetimes;         // of pairs that are still to come
    std::map<uint32_t, Clock::time_point> m_asked;  // when, by the address of the network behind the gateway
    std::optional<Clock::time_point> m_lastSent;
    GatewaySilence m_silence;
};
