// Encrypts, decrypts and authenticates one packet in its buffer, with ESP (RFC 2406) and AH (RFC 2402).
#pragma once

#include <optional>

#include "manager/vpn/packet/ipPacket.h"
#include "manager/vpn/packet/ipsecCounters.h"
#include "manager/vpn/packet/packetBuffer.h"
#include "manager/vpn/packet/saInUse.h"

// In all functions `protocol` is the IP protocol of the buffer's content, without an outer IP header, and is updated
// with the packet.

// Encrypts the packet. Returns false if OpenSSL fails; the packet must then be dropped.
bool sealEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// Decrypts a packet that begins with its ESP header. Returns why the packet must be dropped, or std::nullopt on
// success.
enum class SequenceCheck { perform, skip };  // `skip` if openAh has already checked the sequence number
std::optional<IpsecCounter> openEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa, SequenceCheck check);

// Adds an AH, whose hash also covers the outer IP header. The caller passes the fields of that header as `outer`, and
// adds it afterwards. Returns false if OpenSSL fails; the packet must then be dropped.
bool sealAh(PacketBuffer& packet, uint8_t& protocol, OuterFields outer, SaInUse& sa);

// Checks the hash and the sequence number of a packet that begins with its IP header, and removes this header and the
// AH. Returns why the packet must be dropped, or std::nullopt on success.
std::optional<IpsecCounter> openAh(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa);

// After this sequence number the caller must stop using the SA, since no number may be used twice.
constexpr uint32_t LAST_SEQUENCE = 0xFFFFFFFE;
