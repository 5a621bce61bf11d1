// The hash that the two ends have agreed on, alone and with a key (RFC 2409, "prf").
#pragma once

#include <initializer_list>

#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

using OctetParts = std::initializer_list<OctetView>;  // as if they lay in a row

constexpr size_t hashOctets(IkeHash hash) {
    return hash == IkeHash::md5 ? 16 : 20;
}

// Empty when OpenSSL fails.
Octets digest(IkeHash hash, OctetParts parts);
SecretOctets prf(IkeHash hash, OctetView key, OctetParts parts);

bool sameSecret(OctetView one, OctetView other);  // takes the same time wherever they differ

Octets randomOctets(size_t count);
uint32_t randomNumber();
