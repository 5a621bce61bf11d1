#include "manager/ras/transport/transportAddress.h"

#include <algorithm>

#include "platform/network/interface.h"

namespace {

using IPv4Octets = std::array<uint8_t, 4>;

AddressAndPort of(const IPv4Octets& octets, uint16_t port) {
    uint32_t number = 0;
    for (const uint8_t octet : octets)
        number = number << 8 | octet;
    return {addressOfIPv4(number), port};
}

AddressAndPort of(const IPv6Bytes& octets, uint16_t port) {
    CDSIPAddress address;
    address.setIP6Address(octets);
    return {address, port};
}

}  // namespace

AddressAndPort addressOf(const h225::TransportAddress& transport) {
    if (const auto* ipv4 = std::get_if<h225::IpAddress>(&transport))
        return of(ipv4->ip, ipv4->port);
    if (const auto* ipv6 = std::get_if<h225::Ip6Address>(&transport))
        return of(ipv6->ip, ipv6->port);
    return {};
}

AddressAndPort addressOf(const nsd::TransportAddress& transport) {
    if (const auto* ipv4 = std::get_if<nsd::Ip4Address>(&transport))
        return of(ipv4->address, ipv4->port);
    if (const auto* ipv6 = std::get_if<nsd::Ip6Address>(&transport))
        return of(ipv6->address, ipv6->port);
    return {};
}

h225::TransportAddress transportAddress(const CDSIPAddress& address, uint16_t port) {
    if (!isIPv4(address))
        return h225::Ip6Address{address.GetBytes(), port};
    h225::IpAddress ipv4{.port = port};
    std::copy(address.GetBytes().end() - ipv4.ip.size(), address.GetBytes().end(), ipv4.ip.begin());
    return ipv4;
}

std::optional<SocketAddress> socketAddressOf(const CDSIPAddress& address, uint16_t port) {
    const bool isLinkLocal = address.GetBytes()[0] == 0xFE && (address.GetBytes()[1] & 0xC0) == 0x80;
    return SocketAddress::of(address.GetString() + (isLinkLocal ? '%' + networkInterfaceName() : ""), port);
}

CDSIPAddress addressOf(const SocketAddress& address) {
    const std::string text = address.text();
    CDSIPAddress result;
    result.setIPAddress(text.substr(0, text.find('%')));
    return result;
}

CDSIPAddress addressOfIPv4(uint32_t address) {
    CDSIPAddress result;
    result.setIP4Address(address);
    return result;
}

bool isIPv4(const CDSIPAddress& address) {
    return address.GetMode() == IP_MODE_IPV4 || isv4Mappedv6Address(address.GetBytes());
}

std::string plainText(const CDSIPAddress& address) {
    return isIPv4(address) ? ipv4Text(address.GetIPv4()) : address.GetString();
}
