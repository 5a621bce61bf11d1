// Makes the encrypted packet for the gateway from a packet of the phone, and the other way round.
#pragma once

#include "manager/vpn/packet/esp.h"
#include "manager/vpn/sas/saDatabase.h"

// How a packet that has come from the gateway carries IPsec.
enum class IpsecKind {
    none,   // not at all, for example a packet of IKE
    bare,   // directly in IP
    inUdp,  // in UDP, because of a NAT
};
IpsecKind ipsecKindOf(const IpPacket& packet);

// The encrypted packet's "type of service", which tells routers its priority: 0, or copied from the packet inside.
enum class ServiceField { cleared, copied };

// ipsec_output encrypts the packet in its buffer with the SAs of `pair`, and ipsec_input decrypts it. `pair` and
// `network` come from SaDatabase::routeFor. None: done. Otherwise the caller drops the packet, and counts the reason.
// Call SaDatabase::recordSent() for each encrypted packet that is sent, and drop() once ESP has used LAST_SEQUENCE.
std::optional<IpsecCounter> ipsec_output(PacketBuffer& packet, SaPair& pair, const TunnelNetwork& network,
                                         ServiceField service);
std::optional<IpsecCounter> ipsec_input(PacketBuffer& packet, SaDatabase& sas);
