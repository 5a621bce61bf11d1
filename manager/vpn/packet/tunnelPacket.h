// Packs the phone's packets for the gateway, and unpacks those that come from there.
#pragma once

#include "manager/vpn/packet/esp.h"
#include "manager/vpn/sas/saDatabase.h"

// Which of a gateway's packets belong to the tunnel.
enum class IpsecKind { none, bare, inUdp };
IpsecKind ipsecKindOf(const IpPacket& packet);

// Both change the packet in its buffer, and answer nothing, or why it is dropped.
enum class ServiceField { cleared, copied };  // of the packet inside, to the one around it
std::optional<IpsecCounter> ipsec_output(PacketBuffer& packet, SaPair& pair, const TunnelNetwork& network,
                                         ServiceField service);
std::optional<IpsecCounter> ipsec_input(PacketBuffer& packet, SaDatabase& sas);
