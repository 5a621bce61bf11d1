// Encrypts and decrypts RTCP packets (SRTCP, RFC 3711), by the keys that the audio has stored for the far end. Without
// such keys a packet stays as it is.
#pragma once

#include <optional>
#include <vector>

#include "core/net/ipv6Address.h"
#include "platform/octets/octetReader.h"

struct FarEnd {
    IPv6Bytes address;  // an IPv4 address in its IPv6-mapped form
    uint16_t rtcpPort;
};

// None: the packet could not be encrypted, and must not be sent.
std::optional<std::vector<uint8_t>> protectRtcp(const FarEnd& farEnd, OctetView packet);
// None: the packet is not from the far end, is damaged, or comes too late or a second time. It must be ignored.
std::optional<std::vector<uint8_t>> unprotectRtcp(const FarEnd& farEnd, OctetView packet);

void releaseCryptoContexts(const FarEnd& farEnd);  // deletes the keys of both directions, also those for the speech
