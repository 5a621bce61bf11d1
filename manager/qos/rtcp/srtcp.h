// SRTCP (RFC 3711) with the crypto contexts that the audio has made for the far end. Without one a packet stays as it
// is.
#pragma once

#include <optional>
#include <vector>

#include "core/net/ipv6Address.h"
#include "platform/octets/octetReader.h"

struct FarEnd {
    IPv6Bytes address;  // an IPv4 one in its mapped form
    uint16_t rtcpPort;
};

// None: it must not be sent; it is not genuine, or was seen before.
std::optional<std::vector<uint8_t>> protectRtcp(const FarEnd& farEnd, OctetView packet);
std::optional<std::vector<uint8_t>> unprotectRtcp(const FarEnd& farEnd, OctetView packet);

void releaseCryptoContexts(const FarEnd& farEnd);  // of both directions, with those of SRTP
