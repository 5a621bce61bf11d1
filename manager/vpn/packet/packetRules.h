// Decides for each packet that the phone sends or receives whether it goes through the tunnel, passes unchanged, or is
// dropped. docs/vpn.md lists the packets that may pass outside the tunnel.
#pragma once

#include <atomic>

#include "manager/vpn/packet/tunnelPacket.h"

// IPv4 addresses are in host byte order.
struct TunnelInfo {
    enum State {
        none,    // there is no tunnel, and every packet passes
        broken,  // the tunnel is down: only packets that may pass outside it do so
        up
    };
    State state = none;
    uint32_t realAddress = 0;     // the phone's, outside the tunnel
    uint32_t virtualAddress = 0;  // the phone's, inside the tunnel; equal to realAddress if none was assigned
    uint32_t gateway = 0;
    TosPolicy tos = TosPolicy::cleared;  // the "type of service" of encrypted packets
};

class PacketRules {
public:
    explicit PacketRules(SaDatabase& sas) : m_sas(sas) {}

    enum class Verdict {
        drop,
        accept,   // the packet passes unchanged
        replace,  // the buffer now holds another packet, which passes in its place
    };
    Verdict outgoing(PacketBuffer& packet, const TunnelInfo& tunnel);
    Verdict incoming(PacketBuffer& packet, const TunnelInfo& tunnel);

    // For the test of the tunnel, which sends packets from the phone to itself; see PacketHook::TunnelLoopbackCheck.
    static constexpr uint16_t PROBE_PORT = 1645;
    static constexpr size_t PROBE_CONTENT_OCTETS = 252;
    // How many test packets outgoing() has seen, and how many have returned through the tunnel. Never reset.
    std::atomic<int> probesSent{0};
    std::atomic<int> probesReturned{0};

private:
    void translateSource(IpPacket& packet, const TunnelInfo& tunnel);
    bool mayArriveUnencrypted(const IpPacket& packet, const TunnelInfo& tunnel) const;
    void translateDestination(IpPacket& packet, const TunnelInfo& tunnel) const;
    Verdict encrypt(PacketBuffer& packet, SaDatabase::Route& route, const TunnelInfo& tunnel);

    SaDatabase& m_sas;
    bool m_translates = false;  // a service has sent from the real address, and must get its replies there
};
