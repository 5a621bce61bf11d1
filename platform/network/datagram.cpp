#include "platform/network/datagram.h"

#include <net/if.h>

#include <cerrno>
#include <cstring>

#include "platform/host/host.h"

Descriptor openUdpSocket(const SocketAddress& local) {
    Descriptor socket = openSocket(local.family(), SOCK_DGRAM);
    if (!socket || bindSocket(socket.get(), local) != 0)
        return {};
    return socket;
}

Descriptor openMulticastReceiver(const SocketAddress& group) {
    group_req membership{.gr_interface = host().staysOnInterface() ? if_nametoindex(host().interface().c_str()) : 0};
    std::memcpy(&membership.gr_group, group.data(), group.size());
    const int level = group.family() == AF_INET6 ? IPPROTO_IPV6 : IPPROTO_IP;
    Descriptor socket = openSocket(group.family(), SOCK_DGRAM);
    if (!socket || !setSocketOption(socket.get(), SOL_SOCKET, SO_REUSEADDR, 1) ||
        bindSocket(socket.get(), group) != 0 ||
        setsockopt(socket.get(), level, MCAST_JOIN_GROUP, &membership, sizeof membership) != 0)
        return {};
    return socket;
}

bool sendDatagram(int socket, OctetView octets, const SocketAddress& to) {
    return sendto(socket, octets.data(), octets.size(), MSG_DONTWAIT, to.data(), to.size()) >= 0;
}

std::optional<Datagram> receiveDatagram(int socket, std::span<uint8_t> buffer, Deadline deadline) {
    do {
        const int ready = waitReadable(socket, deadline);
        if (ready < 0)
            return std::nullopt;
        if (ready == 0)
            break;
        SocketAddress sender;
        socklen_t size = SocketAddress::capacity();
        const ssize_t length =
            recvfrom(socket, buffer.data(), buffer.size(), MSG_DONTWAIT | MSG_TRUNC, sender.data(), &size);
        if (length >= 0 && static_cast<size_t>(length) <= buffer.size())
            return Datagram{buffer.first(length), sender};
        if (length < 0 && errno != EAGAIN && errno != EINTR)
            return std::nullopt;
    } while (!deadline.passed());
    errno = ETIMEDOUT;
    return std::nullopt;
}
