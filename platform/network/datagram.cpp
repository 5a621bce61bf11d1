#include "platform/network/datagram.h"

#include <linux/filter.h>
#include <linux/sock_diag.h>
#include <net/if.h>

#include <cerrno>
#include <cstring>
#include <vector>

#include "platform/host/host.h"

Descriptor openUdpSocket(const SocketAddress& local) {
    Descriptor socket = openSocket(local.family(), SOCK_DGRAM);
    if (!socket || bindSocket(socket.get(), local) != 0)
        return {};
    return socket;
}

Descriptor openMulticastReceiver(const SocketAddress& group) {
    group_req membership{.gr_interface = host().bindsToInterface() ? if_nametoindex(host().interface().c_str()) : 0};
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

bool receiveOnlyFrom(int socket, const SocketAddress& host) {
    constexpr size_t SOURCE_IN_IPV4_HEADER = 12, SOURCE_IN_IPV6_HEADER = 8;
    constexpr uint32_t WHOLE_PACKET = UINT32_MAX, NOTHING = 0;
    const bool isIPv6 = host.family() == AF_INET6;
    const size_t addressOffset = isIPv6 ? SOURCE_IN_IPV6_HEADER : SOURCE_IN_IPV4_HEADER;
    OctetReader address(host.addressOctets());
    std::vector<sock_filter> program;
    while (!address.atEnd()) {
        const auto offset = static_cast<uint32_t>(SKF_NET_OFF + addressOffset + program.size() / 2 * sizeof(uint32_t));
        program.push_back(BPF_STMT(BPF_LD | BPF_W | BPF_ABS, offset));
        // If the word differs, skips the comparisons of the other words and the instruction that accepts the packet.
        const auto skipped = static_cast<uint8_t>(2 * (address.remaining() / sizeof(uint32_t) - 1) + 1);
        program.push_back(BPF_JUMP(BPF_JMP | BPF_JEQ | BPF_K, address.u32(), 0, skipped));
    }
    program.push_back(BPF_STMT(BPF_RET | BPF_K, WHOLE_PACKET));
    program.push_back(BPF_STMT(BPF_RET | BPF_K, NOTHING));
    const sock_fprog filter{static_cast<uint16_t>(program.size()), program.data()};
    return setsockopt(socket, SOL_SOCKET, SO_ATTACH_FILTER, &filter, sizeof filter) == 0;
}

uint32_t droppedDatagrams(int socket) {
    uint32_t counts[SK_MEMINFO_VARS] = {};
    socklen_t size = sizeof counts;
    getsockopt(socket, SOL_SOCKET, SO_MEMINFO, counts, &size);
    return counts[SK_MEMINFO_DROPS];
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
