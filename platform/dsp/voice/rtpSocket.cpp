#include "platform/dsp/voice/rtpSocket.h"

#include <sys/epoll.h>

#include "platform/network/interface.h"

RtpSocket::RtpSocket() : m_arrivals(epoll_create1(EPOLL_CLOEXEC)) {}

bool RtpSocket::open(const SocketAddress& local, const SocketAddress& remote) {
    close();
    Descriptor socket = openSocket(local.family(), SOCK_DGRAM);
    if (socket && local.family() == AF_INET6)
        setSocketOption(socket.get(), IPPROTO_IPV6, IPV6_V6ONLY, 0);
    epoll_event readable{.events = EPOLLIN};
    if (!socket || bindSocket(socket.get(), local) != 0 ||
        epoll_ctl(m_arrivals.get(), EPOLL_CTL_ADD, socket.get(), &readable) != 0)
        return false;
    m_socket = std::move(socket);
    m_remote = remote;
    const bool isKnown = remote.family() != AF_UNSPEC && remote.withPort(0) != SocketAddress::any(remote.family(), 0);
    m_remoteHost = isKnown ? remote.text() : "";
    applyMarks();
    return true;
}

bool RtpSocket::hasFarEnd() const {
    return m_socket && m_remote.port() != 0 && !m_remoteHost.empty();
}

void RtpSocket::mark(int priority, int dscp) {
    m_priority = priority;
    m_dscp = dscp;
    if (m_socket)
        applyMarks();
}

// An IPv6 socket needs both: it may send IPv4.
void RtpSocket::applyMarks() const {
    const int typeOfService = m_dscp << 2;
    setSocketOption(m_socket.get(), IPPROTO_IP, IP_TOS, typeOfService);
    setSocketOption(m_socket.get(), IPPROTO_IPV6, IPV6_TCLASS, typeOfService);
    if (networkInterfaceIsVlan() && setSocketOption(m_socket.get(), SOL_SOCKET, SO_PRIORITY, m_priority))
        mapVlanPriority(m_socket.get(), m_priority);
}

void RtpSocket::send(OctetView packet) const {
    if (hasFarEnd())
        sendDatagram(m_socket.get(), packet, m_remote);
}

std::vector<uint8_t> RtpSocket::receive() const {
    constexpr size_t LONGEST_PACKET = 1500;
    std::array<uint8_t, LONGEST_PACKET> buffer;
    const auto datagram = m_socket ? receiveDatagram(m_socket.get(), buffer, 0ms) : std::nullopt;
    if (!datagram || (!m_remoteHost.empty() && datagram->sender.text() != m_remoteHost))
        return {};
    return {datagram->octets.begin(), datagram->octets.end()};
}
