// What becomes of each packet that leaves the phone or arrives: it goes through the tunnel, past it, or nowhere.
#pragma once

#include <atomic>

#include "manager/vpn/packet/tunnelPacket.h"

// What the rules know of the tunnel.
struct TunnelFacts {
    enum State {
        none,    // every packet passes
        broken,  // nothing goes through it, nor past it what belongs there, until it is mended
        up
    };
    State state = none;
    uint32_t realAddress = 0;
    uint32_t virtualAddress = 0;
    uint32_t gateway = 0;
    ServiceField service = ServiceField::cleared;
};

class PacketRules {
public:
    explicit PacketRules(SaDatabase& sas) : m_sas(sas) {}

    enum class Verdict { drop, accept, replace };  // accept: as it was. replace: by what the buffer holds now
    Verdict outgoing(PacketBuffer& packet, const TunnelFacts& tunnel);
    Verdict incoming(PacketBuffer& packet, const TunnelFacts& tunnel);

    // The tunnel's test: packets from the phone to itself, which only come back if the gateway is there.
    static constexpr uint16_t PROBE_PORT = 1645;
    static constexpr size_t PROBE_CONTENT = 252;
    std::atomic<int> probesSent{0};
    std::atomic<int> probesReturned{0};

private:
    void giveVirtualSource(IpPacket& packet, const TunnelFacts& tunnel);
    bool mayComeInTheClear(const IpPacket& packet, const TunnelFacts& tunnel) const;
    void giveRealDestination(IpPacket& packet, const TunnelFacts& tunnel) const;
    Verdict encrypt(PacketBuffer& packet, SaDatabase::Road& road, const TunnelFacts& tunnel);

    SaDatabase& m_sas;
    bool m_translates = false;  // an outgoing packet has got another source
};
