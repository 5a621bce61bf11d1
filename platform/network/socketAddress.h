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
    // Has no address yet: family() is 0, and text() is "0.0.0.0". A function such as recvfrom() can write one to
    // data().
    SocketAddress() = default;
    // Reads an address, also with its interface: "fe80::1%eth0". None: the text is no address; it may be a host name.
    static std::optional<SocketAddress> of(const std::string& address, uint16_t port);
    static SocketAddress ofIPv4(uint32_t address, uint16_t port = 0);  // with the first octet in the highest byte
    static SocketAddress any(int family, uint16_t port);               // 0.0.0.0 or ::

    int family() const { return m_address.any.sa_family; }
    uint16_t port() const;
    std::string text() const;         // without port and interface
    OctetView addressOctets() const;  // 4, or 16 for IPv6
    SocketAddress withPort(uint16_t port) const;
    // True: the same address and port, perhaps on different interfaces.
    bool operator==(const SocketAddress& other) const { return port() == other.port() && text() == other.text(); }

    const sockaddr* data() const { return &m_address.any; }
    sockaddr* data() { return &m_address.any; }
    socklen_t size() const;
    static constexpr socklen_t capacity() { return sizeof m_address; }  // how much room data() has

private:
    union {
        sockaddr any;
        sockaddr_in ipv4;
        sockaddr_in6 ipv6;
    } m_address{};
};
