/*
 * Converts between socket addresses and the address fields of H.225 and H.245 messages, and wraps
 * the socket calls the server needs. Both directions pass through the textual form of the address,
 * so inet_pton() and inet_ntop() take care of the octet order. Sockets from boundSocket() do not
 * block, so readDatagram() can return without data.
 */
#include "tools/callserver/addresses.h"

#include <arpa/inet.h>

namespace {

template <size_t size>
std::array<uint8_t, size> octetsOf(const SocketAddress& address) {
    std::array<uint8_t, size> octets{};
    inet_pton(address.family(), address.text().c_str(), octets.data());
    return octets;
}

std::optional<SocketAddress> addressOf(int family, const uint8_t* octets, uint16_t port) {
    char text[INET6_ADDRSTRLEN];
    return SocketAddress::of(inet_ntop(family, octets, text, sizeof text), port);
}

}  // namespace

std::string withPortText(const SocketAddress& address) {
    return address.text() + ":" + std::to_string(address.port());
}

h225::TransportAddress h225Address(const SocketAddress& address) {
    if (address.family() == AF_INET)
        return h225::IpAddress{octetsOf<4>(address), address.port()};
    return h225::Ip6Address{octetsOf<16>(address), address.port()};
}

h245::TransportAddress h245Address(const SocketAddress& address) {
    if (address.family() == AF_INET)
        return h245::UnicastAddress(h245::IpAddress{octetsOf<4>(address), address.port()});
    return h245::UnicastAddress(h245::Ip6Address{octetsOf<16>(address), address.port()});
}

std::optional<SocketAddress> socketAddress(const h245::TransportAddress& address) {
    // If the address is not unicast, this pointer is null. std::get_if() accepts that and returns
    // null again, so both tests below fail.
    const auto* unicast = std::get_if<h245::UnicastAddress>(&address);
    if (const auto* ipv4 = std::get_if<h245::IpAddress>(unicast))
        return addressOf(AF_INET, ipv4->network.data(), ipv4->tsapIdentifier);
    if (const auto* ipv6 = std::get_if<h245::Ip6Address>(unicast))
        return addressOf(AF_INET6, ipv6->network.data(), ipv6->tsapIdentifier);
    return std::nullopt;
}

Descriptor boundSocket(const SocketAddress& address, int type) {
    Descriptor opened(socket(address.family(), type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
    const int reuse = type == SOCK_STREAM;  // connections of a previous server may be in TIME_WAIT
    if (!opened || setsockopt(opened.get(), SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse) != 0 ||
        bind(opened.get(), address.data(), address.size()) != 0)
        return {};
    return opened;
}

std::optional<ReceivedDatagram> readDatagram(const Descriptor& socket) {
    // recvfrom() cuts off what exceeds this length. An empty datagram is still returned, with no
    // octets, since just a negative length counts as none.
    constexpr size_t MAX_LENGTH = 4096;
    ReceivedDatagram datagram{Octets(MAX_LENGTH)};
    socklen_t size = SocketAddress::capacity();
    const ssize_t length = recvfrom(socket.get(), datagram.octets.data(), MAX_LENGTH, 0, datagram.sender.data(), &size);
    if (length < 0)
        return std::nullopt;
    datagram.octets.resize(length);
    return datagram;
}

// The result of sendto() is dropped, so callers cannot learn here that a datagram was not sent.
void writeDatagram(const Descriptor& socket, std::span<const uint8_t> octets, const SocketAddress& receiver) {
    sendto(socket.get(), octets.data(), octets.size(), 0, receiver.data(), receiver.size());
}
