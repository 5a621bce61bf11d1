/*
 * Converts addresses between text, numbers and the socket structures of the system. The family,
 * which lies at the same place in all members of the union, decides which member a method reads:
 * AF_INET6 selects `ipv6`, and any other value, also the 0 of an empty address, selects `ipv4`.
 * Addresses and ports are stored in network byte order and converted on the way in and out.
 */
#include "platform/network/socketAddress.h"

#include <arpa/inet.h>
#include <net/if.h>

std::optional<SocketAddress> SocketAddress::of(const std::string& address, uint16_t port) {
    SocketAddress result;
    if (inet_pton(AF_INET, address.c_str(), &result.m_address.ipv4.sin_addr) == 1) {
        result.m_address.ipv4.sin_family = AF_INET;
        result.m_address.ipv4.sin_port = htons(port);
        return result;
    }
    // "fe80::1%eth0" is split into "fe80::1" and "eth0". Without a percent sign, substr() below
    // takes the whole text.
    const size_t percent = address.find('%');
    sockaddr_in6& ipv6 = result.m_address.ipv6;
    // Makes `ipv6` the member in use and clears the fields that are not set below, such as the
    // scope.
    ipv6 = {};
    if (inet_pton(AF_INET6, address.substr(0, percent).c_str(), &ipv6.sin6_addr) != 1)
        return std::nullopt;
    ipv6.sin6_family = AF_INET6;
    ipv6.sin6_port = htons(port);
    // An unknown interface gives index 0, the same as no interface, and the address is still
    // returned.
    if (percent != std::string::npos)
        ipv6.sin6_scope_id = if_nametoindex(address.substr(percent + 1).c_str());
    return result;
}

SocketAddress SocketAddress::ofIPv4(uint32_t address, uint16_t port) {
    SocketAddress result;
    result.m_address.ipv4.sin_family = AF_INET;
    result.m_address.ipv4.sin_port = htons(port);
    result.m_address.ipv4.sin_addr.s_addr = htonl(address);
    return result;
}

SocketAddress SocketAddress::any(int family, uint16_t port) {
    // Both texts are valid addresses, so the optional has a value.
    return *of(family == AF_INET6 ? "::" : "0.0.0.0", port);
}

uint16_t SocketAddress::port() const {
    return ntohs(family() == AF_INET6 ? m_address.ipv6.sin6_port : m_address.ipv4.sin_port);
}

SocketAddress SocketAddress::withPort(uint16_t port) const {
    SocketAddress result = *this;
    (family() == AF_INET6 ? result.m_address.ipv6.sin6_port : result.m_address.ipv4.sin_port) = htons(port);
    return result;
}

// The view points into this object and must not outlive it. The octets are in network order: C0 A8
// 01 01 for 192.168.1.1.
OctetView SocketAddress::addressOctets() const {
    const auto octetsOf = [](const auto& address) {
        return OctetView(reinterpret_cast<const uint8_t*>(&address), sizeof address);
    };
    return family() == AF_INET6 ? octetsOf(m_address.ipv6.sin6_addr) : octetsOf(m_address.ipv4.sin_addr);
}

std::string SocketAddress::text() const {
    char text[INET6_ADDRSTRLEN] = "";
    if (family() == AF_INET6)
        inet_ntop(AF_INET6, &m_address.ipv6.sin6_addr, text, sizeof text);
    else
        inet_ntop(AF_INET, &m_address.ipv4.sin_addr, text, sizeof text);
    return text;
}

// The length must fit the family, so this is not capacity(), which is the size of the whole union.
socklen_t SocketAddress::size() const {
    return family() == AF_INET6 ? sizeof m_address.ipv6 : sizeof m_address.ipv4;
}
