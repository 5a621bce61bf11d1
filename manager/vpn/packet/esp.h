// Encrypts, decrypts and authenticates one packet in its buffer, with ESP (RFC 2406) and AH (RFC 2402).
#pragma once

#include <optional>

#include "manager/vpn/packet/ipPacket.h"
#include "manager/vpn/packet/ipsecCounters.h"
#include "manager/vpn/packet/packetBuffer.h"
#include "manager/vpn/packet/saInUse.h"

// In all functions `protocol` is the IP protocol of what the buffer holds, not counting an outer IP header. They change
// it together with the packet.

// Encrypts the packet. False: OpenSSL has failed, and the packet must be dropped.
bool sealEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// Decrypts a packet that begins with its ESP header. None: done. Otherwise the reason why the packet must be dropped.
enum class SequenceCheck { perform, skip };  // `skip` when openAh has checked the sequence number already
std::optional<IpsecCounter> openEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa, SequenceCheck check);

// Adds an AH with a hash, which also covers the IP header. The caller puts that header before the packet afterwards,
// and gives its fields now, as `outer`. False: OpenSSL has failed, and the packet must be dropped.
bool sealAh(PacketBuffer& packet, uint8_t& protocol, OuterFields outer, SaInUse& sa);

// Checks the hash and the sequence number of a packet that begins with its IP header, and removes this header and the
// AH. None: done. Otherwise the reason why the packet must be dropped.
std::optional<IpsecCounter> openAh(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// After this sequence number the caller must give the SA up, since no number may be used twice.
constexpr uint32_t LAST_SEQUENCE = 0xFFFFFFFE;
