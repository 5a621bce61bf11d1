// Encrypts, decrypts and authenticates one packet in its buffer, with ESP (RFC 2406) and AH (RFC 2402).
#pragma once

#include <optional>

#include "manager/vpn/packet/ipPacket.h"
#include "manager/vpn/packet/ipsecCounters.h"
#include "manager/vpn/packet/packetBuffer.h"
#include "manager/vpn/packet/saInUse.h"

// In all functions `protocol` is the IP protocol of what the buffer holds. They change it together with the packet.

// Encrypts the packet. False: OpenSSL has failed.
bool sealEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// Decrypts a packet that begins with its ESP header. None: done. Otherwise the reason why the packet must be dropped.
enum class SequenceCheck { done, skipped };  // `skipped` when openAh has checked the sequence number already
std::optional<IpsecCounter> openEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa, SequenceCheck check);

// These two add and check a hash by AH, which also covers the IP header. sealAh gets the fields of the header that will
// be put before the packet, and answers false if OpenSSL has failed. openAh gets the packet with its IP header, and
// removes that and the AH. None: done. Otherwise the reason why the packet must be dropped.
constexpr size_t AH_OCTETS = 24;
bool sealAh(PacketBuffer& packet, uint8_t& protocol, OuterFields outer, SaInUse& sa);
std::optional<IpsecCounter> openAh(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// The last sequence number that the phone sends with an SA, since no number may be used twice.
constexpr uint32_t LAST_SEQUENCE = 0xFFFFFFFE;
