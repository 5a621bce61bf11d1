// IPCOMP (RFC 2393) with LZS: long packets go with fewer octets.
#pragma once

#include "manager/vpn/packet/esp.h"

void compress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);  // unless it would gain nothing
std::optional<IpsecCounter> decompress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);
