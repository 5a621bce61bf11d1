// An IPv4 or IPv6 address with a port, in the form that bind(), connect() and sendto() need.
#pragma once

#include <netinet/in.h>
#include <sys/socket.h>

#include <cstdint>
#include <optional>
#include <string>

#include "platform/octets/octetReader.h"

class SocketAddress {
public:
    // Empty: family() is 0, and text() is "0.0.0.0". A function such as recvfrom() can write an address to data().
    SocketAddress() = default;
    // Parses an address, which may have an interface: "fe80::1%eth0". Returns std::nullopt if the text is not an
    // address, for example if it is a host name.
    static std::optional<SocketAddress> of(const std::string& address, uint16_t port);
    static SocketAddress ofIPv4(uint32_t address, uint16_t port = 0);  // in host byte order
    static SocketAddress any(int family, uint16_t port);               // 0.0.0.0 or ::

    int family() const { return m_address.any.sa_family; }
    uint16_t port() const;
    std::string text() const;         // without port and interface
    OctetView addressOctets() const;  // 4, or 16 for IPv6
    SocketAddress withPort(uint16_t port) const;
    // Compares the address and the port, but not the interface.
    bool operator==(const SocketAddress& other) const { return port() == other.port() && text() == other.text(); }

    const sockaddr* data() const { return &m_address.any; }
    sockaddr* data() { return &m_address.any; }
    socklen_t size() const;
    static constexpr socklen_t capacity() { return sizeof m_address; }  // the size of the buffer at data()

private:
    union {
        sockaddr any;
        sockaddr_in ipv4;
        sockaddr_in6 ipv6;
    } m_address{};
};
