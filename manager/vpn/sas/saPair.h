// One pair of SAs: the keys for a network's traffic in both directions, and how far its life has gone.
#pragma once

#include <chrono>
#include <map>

#include "manager/vpn/packet/saInUse.h"

struct SaPair {
    using Clock = std::chrono::steady_clock;
    using Sas = std::map<IpsecProtocol, std::unique_ptr<SaInUse>>;

    static std::shared_ptr<SaPair> of(const IpsecSaPair& agreed, Clock::time_point now);  // null for keys of no use

    // --- For whoever has a packet in hand ---
    SaInUse* sender(IpsecProtocol protocol) const { return find(outbound, protocol); }  // null: it has none
    SaInUse* receiver(IpsecProtocol protocol) const { return find(inbound, protocol); }

    const IpsecSaPair agreed;
    const Sas outbound, inbound;

    // --- For the list that it stands in ---
    enum class State { waits, active, old, dead };

    void grow(Clock::time_point now);            // older
    bool wantsSuccessor(Clock::time_point now);  // and says so once a minute
    void retire(Clock::time_point since);        // others go before it, and it ends soon
    std::chrono::seconds remaining(Clock::time_point now) const;

    State state = State::active;
    std::chrono::seconds lifetime{0};
    uint32_t kilobytes = 0;  // both 0: no limit
    Ipv4Network network;     // behind the gateway

private:
    SaPair(const IpsecSaPair& pair, Sas out, Sas in, Clock::time_point now);
    static SaInUse* find(const Sas& sas, IpsecProtocol protocol);
    uint64_t kilobytesSent() const;

    const Clock::time_point m_installed;
    std::optional<Clock::time_point> m_asked;  // for a successor
    std::optional<Clock::time_point> m_end;    // of an old one
};
