// ESP (RFC 2406) and AH (RFC 2402) for a packet that lies in a buffer: they change nothing but the packet and its SA.
#pragma once

#include <optional>

#include "manager/vpn/packet/ipPacket.h"
#include "manager/vpn/packet/ipsecCounters.h"
#include "manager/vpn/packet/packetBuffer.h"
#include "manager/vpn/packet/saInUse.h"

// The protocol is that of what the buffer holds, and afterwards that of what it holds then. False: the SA is of no use.
bool sealEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// What has come from the gateway, without what lies before the ESP header: nothing, or why it is dropped.
enum class SequenceCheck { done, skipped };  // skipped: AH has done it
std::optional<IpsecCounter> openEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa, SequenceCheck check);

// AH also protects the IP header that will stand before the packet, and that stands before one that has come.
constexpr size_t AH_OCTETS = 24;
bool sealAh(PacketBuffer& packet, uint8_t& protocol, OuterFields outer, SaInUse& sa);
std::optional<IpsecCounter> openAh(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// Its numbers are used up: the pair needs a successor now.
constexpr uint32_t LAST_SEQUENCE = 0xFFFFFFFE;
