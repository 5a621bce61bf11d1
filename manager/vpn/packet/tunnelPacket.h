// Converts packets of the phone to encrypted packets for the gateway, and vice versa.
#pragma once

#include "manager/vpn/packet/esp.h"
#include "manager/vpn/sas/saDatabase.h"

// How a packet from the gateway carries IPsec.
enum class IpsecKind {
    none,   // not at all, for example a packet of IKE
    bare,   // directly in IP
    inUdp,  // in UDP, because of a NAT
};
IpsecKind ipsecKindOf(const IpPacket& packet);

// The "type of service" (ToS) of an encrypted packet, its priority for routers: 0, or copied from the inner packet.
enum class TosPolicy { cleared, copied };

// ipsec_output encrypts the packet in its buffer with the SAs of `pair`, and ipsec_input decrypts it. `pair` and
// `network` are from SaDatabase::routeFor. Both return std::nullopt on success. Otherwise the caller must drop the
// packet, and count the returned reason. Call SaDatabase::recordSent() for each encrypted packet that is sent, and
// drop() once ESP has used LAST_SEQUENCE.
std::optional<IpsecCounter> ipsec_output(PacketBuffer& packet, SaPair& pair, const TunnelNetwork& network,
                                         TosPolicy tos);
std::optional<IpsecCounter> ipsec_input(PacketBuffer& packet, SaDatabase& sas);
