// The checksum of IP, ICMP, UDP and TCP (RFC 1071). To check received octets, compute it over all of them, including
// their checksum: the result must be 0.
#pragma once

#include "platform/octets/octetReader.h"

inline uint16_t internetChecksum(OctetView octets) {
    uint64_t sum = 0;
    for (size_t i = 0; i < octets.size(); i++)
        sum += i % 2 == 0 ? octets[i] << 8 : octets[i];
    while (sum > UINT16_MAX)
        sum = (sum & UINT16_MAX) + (sum >> 16);
    return static_cast<uint16_t>(~sum);
}
