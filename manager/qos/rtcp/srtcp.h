// Encrypts and decrypts RTCP packets (SRTCP, RFC 3711), with the keys that the audio has stored for the far end.
// Without such keys, a packet remains unchanged.
#pragma once

#include <optional>
#include <vector>

#include "core/net/ipv6Address.h"
#include "platform/octets/octetReader.h"

struct FarEnd {
    IPv6Bytes address;  // an IPv4 address is IPv4-mapped
    uint16_t rtcpPort;
};

// Returns std::nullopt if the packet cannot be encrypted. It must not be sent then.
std::optional<std::vector<uint8_t>> protectRtcp(const FarEnd& farEnd, OctetView packet);
// Returns std::nullopt if the packet is not from the far end, malformed, too old or a duplicate. It must be ignored
// then.
std::optional<std::vector<uint8_t>> unprotectRtcp(const FarEnd& farEnd, OctetView packet);

void releaseCryptoContexts(const FarEnd& farEnd);  // deletes the keys of both directions, including those for RTP
