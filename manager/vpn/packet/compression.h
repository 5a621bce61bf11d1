// Compresses long packets before they are encrypted (IPCOMP, RFC 2393, with LZS).
#pragma once

#include "manager/vpn/packet/esp.h"

// `protocol` is the IP protocol of the buffer's content, and both functions update it with the packet. `sa` is the
// security association for compression.

// Does nothing if the packet has less than 300 or more than 4096 bytes, or would not get shorter.
void compress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);
// Call only if `protocol` is PROTOCOL_COMPRESSION. Returns why the packet must be dropped, or std::nullopt on success.
std::optional<IpsecCounter> decompress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);
