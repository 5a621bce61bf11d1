// The negotiated hash function, and the prf of RFC 2409: its HMAC.
#pragma once

#include <initializer_list>

#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

using OctetParts = std::initializer_list<OctetView>;  // concatenated before they are hashed

constexpr size_t hashOctets(IkeHash hash) {
    return hash == IkeHash::md5 ? 16 : 20;
}

// Both return an empty result if OpenSSL fails.
Octets digest(IkeHash hash, OctetParts parts);
SecretOctets prf(IkeHash hash, OctetView key, OctetParts parts);

// Compares in constant time. Returns false if both are empty, as after a failure of OpenSSL.
bool sameSecret(OctetView one, OctetView other);

// Both throw std::runtime_error if OpenSSL fails.
Octets randomOctets(size_t count);
uint32_t randomNumber();
