// A pair of SAs in use, which encrypts and decrypts the traffic of one network behind the gateway until it expires.
#pragma once

#include <chrono>
#include <map>

#include "manager/vpn/packet/saInUse.h"

struct SaPair {
    using Clock = std::chrono::steady_clock;
    using Sas = std::map<IpsecProtocol, std::unique_ptr<SaInUse>>;

    // Returns nullptr if the keys cannot be used or a direction has neither ESP nor AH.
    static std::shared_ptr<SaPair> of(const IpsecSaPair& agreed, Clock::time_point now);

    // --- For packets. Return nullptr if the pair does not use this protocol ---
    SaInUse* sender(IpsecProtocol protocol) const { return find(outbound, protocol); }
    SaInUse* receiver(IpsecProtocol protocol) const { return find(inbound, protocol); }

    const IpsecSaPair agreed;
    const Sas outbound, inbound;

    // --- For the SaDatabase, under its lock ---
    enum class State {
        standby,  // becomes active when the gateway uses this pair, or when the phone has no other active pair
        active,   // the phone sends with the newest active pair
        retired,  // for half a minute it still decrypts, and encrypts if there is no other pair
        ended,
    };

    void updateState(Clock::time_point now);  // call before reading `state`, since there is no timer
    // Returns true if 80 % of its time or half of its traffic is used up, and then false for a minute. If there is no
    // successor yet, the caller must request one from IKE.
    bool takeSuccessorRequest(Clock::time_point now);
    // Makes it `retired`, even before it expires. The half minute begins at `since`.
    void retire(Clock::time_point since);
    std::chrono::seconds remaining(Clock::time_point now) const;  // also 0 if there is no time limit

    State state = State::active;
    std::chrono::seconds lifetime{0};  // 0 for no time limit
    uint32_t kilobytes = 0;            // 0 for no traffic limit
    Ipv4Network network;               // behind the gateway

private:
    SaPair(const IpsecSaPair& pair, Sas out, Sas in, Clock::time_point now);
    static SaInUse* find(const Sas& sas, IpsecProtocol protocol);
    uint64_t kilobytesSent() const;

    const Clock::time_point m_installed;
    std::optional<Clock::time_point> m_lastRequest;    // for a successor
    std::optional<Clock::time_point> m_retirementEnd;  // of the half minute as `retired`
};
