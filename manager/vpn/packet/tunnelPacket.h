// Makes the encrypted packet for the gateway from a packet of the phone, and the other way round.
#pragma once

#include "manager/vpn/packet/esp.h"
#include "manager/vpn/sas/saDatabase.h"

// How a packet of the gateway carries IPsec.
enum class IpsecKind {
    none,   // it does not belong to the tunnel
    bare,   // directly in IP
    inUdp,  // in UDP, because of a NAT
};
IpsecKind ipsecKindOf(const IpPacket& packet);

// What the outer packet says of the priority (the "type of service") of the packet inside.
enum class ServiceField { cleared, copied };

// Both change the packet in its buffer. None: done. Otherwise the reason why the packet must be dropped.
std::optional<IpsecCounter> ipsec_output(PacketBuffer& packet, SaPair& pair, const TunnelNetwork& network,
                                         ServiceField service);
std::optional<IpsecCounter> ipsec_input(PacketBuffer& packet, SaDatabase& sas);
