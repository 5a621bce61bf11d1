/*
 * Builds addresses in one 16-byte form, so that comparing the bytes is enough to compare two
 * addresses. Both factories turn the unspecified IPv4 address into all zeros, and text() reverses
 * the mapping for display.
 */
#include "manager/encryption/StreamAddress.h"

#include <arpa/inet.h>

#include <algorithm>

namespace {
constexpr std::array<uint8_t, 12> MAPPED = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0xff, 0xff};
}

StreamAddress StreamAddress::fromIpv4(uint32_t hostOrder) {
    StreamAddress address;
    if (hostOrder == 0)
        return address;
    std::copy(MAPPED.begin(), MAPPED.end(), address.m_bytes.begin());
    // The lowest byte goes last: 0xC0A80001 fills bytes 12 to 15 with 192, 168, 0, 1.
    for (int byte = 0; byte < 4; ++byte)
        address.m_bytes[15 - byte] = static_cast<uint8_t>(hostOrder >> (8 * byte));
    return address;
}

StreamAddress StreamAddress::fromIpv6(const std::array<uint8_t, 16>& bytes) {
    constexpr std::array<uint8_t, 16> mappedNone = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0xff, 0xff, 0, 0, 0, 0};
    StreamAddress address;
    if (bytes != mappedNone)
        address.m_bytes = bytes;
    return address;
}

std::string StreamAddress::text() const {
    char text[INET6_ADDRSTRLEN] = "";
    // An address of all zeros lacks the 0xff bytes, so it is printed as IPv6, "::".
    const bool mapped = std::equal(MAPPED.begin(), MAPPED.end(), m_bytes.begin());
    inet_ntop(mapped ? AF_INET : AF_INET6, mapped ? &m_bytes[12] : m_bytes.data(), text, sizeof text);
    return text;
}
