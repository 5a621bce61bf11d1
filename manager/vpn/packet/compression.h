// Compresses long packets before they are encrypted (IPCOMP, RFC 2393, with LZS).
#pragma once

#include "manager/vpn/packet/esp.h"

// `protocol` is the IP protocol of what the buffer holds. Both functions change it together with the packet. `sa` is
// the security association for compression.

// Changes nothing if the packet has less than 300 or more than 4096 octets, or would not get shorter.
void compress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);
// Call it only if `protocol` is PROTOCOL_COMPRESSION. None: done. Otherwise the reason why the packet must be dropped.
std::optional<IpsecCounter> decompress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);
