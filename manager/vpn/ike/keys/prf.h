// The hash on which both ends have agreed, without a key and with one (the "prf" of RFC 2409).
#pragma once

#include <initializer_list>

#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

using OctetParts = std::initializer_list<OctetView>;  // are hashed one after the other

constexpr size_t hashOctets(IkeHash hash) {
    return hash == IkeHash::md5 ? 16 : 20;
}

// Both are empty if OpenSSL fails.
Octets digest(IkeHash hash, OctetParts parts);
SecretOctets prf(IkeHash hash, OctetView key, OctetParts parts);

// False also if both are empty, as after a failure of OpenSSL. Compares in constant time.
bool sameSecret(OctetView one, OctetView other);

// Both throw std::runtime_error if OpenSSL has no random octets.
Octets randomOctets(size_t count);
uint32_t randomNumber();
