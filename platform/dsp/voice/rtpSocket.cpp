/*
 * Opens a non-blocking UDP socket for one call, marks what it sends, and gives each received
 * packet its time of arrival. open() decides whether the far end's address is known. That
 * decision, kept in m_remoteHost, controls both the filtering in receive() and whether send() does
 * anything. The marks outlive the socket, so mark() may be called before or after open().
 */
#include "platform/dsp/voice/rtpSocket.h"

#include <cstring>

#include "platform/network/interface.h"

namespace {

// The kernel's timestamps are in wall-clock time. If the clock has been set since, the packet is treated as just
// received.
SoundTime timeOfArrival(const msghdr& message) {
    using std::chrono::nanoseconds;
    const cmsghdr* control = CMSG_FIRSTHDR(&message);
    if (!control || control->cmsg_type != SCM_TIMESTAMPNS)
        return SoundTime::clock::now();
    timespec stamp;
    // Copied, because the control data need not be aligned for a timespec.
    std::memcpy(&stamp, CMSG_DATA(control), sizeof stamp);
    const nanoseconds age = std::chrono::system_clock::now().time_since_epoch() - std::chrono::seconds(stamp.tv_sec) -
                            nanoseconds(stamp.tv_nsec);
    // A packet that waited 20 ms gets a time 20 ms ago. A negative age, or one of a second or
    // more, counts as 0.
    return SoundTime::clock::now() - (age > 0s && age < 1s ? age : 0s);
}

}  // namespace

bool RtpSocket::open(const SocketAddress& local, const SocketAddress& remote) {
    close();
    // Stays local until it is bound, so that a failure leaves m_socket closed.
    Descriptor socket = openSocket(local.family(), SOCK_DGRAM);
    if (socket && local.family() == AF_INET6)
        setSocketOption(socket.get(), IPPROTO_IPV6, IPV6_V6ONLY, 0);
    // The port is set to 0 on one side only to compare addresses: a wildcard address counts as
    // unknown whatever its port.
    const bool isKnown = remote.family() != AF_UNSPEC && remote.withPort(0) != SocketAddress::any(remote.family(), 0);
    // Done before binding, since packets can arrive from then on.
    if (socket && isKnown)
        receiveOnlyFrom(socket.get(), remote);
    if (!socket || bindSocket(socket.get(), local) != 0)
        return false;
    setSocketOption(socket.get(), SOL_SOCKET, SO_TIMESTAMPNS, 1);
    m_socket = std::move(socket);
    m_remote = remote;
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

// Sets the DSCP for both IP versions, since an IPv6 socket may also send IPv4 packets.
void RtpSocket::applyMarks() const {
    // The DSCP is the upper six bits of the octet: 46 becomes 184.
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

std::optional<RtpSocket::ReceivedPacket> RtpSocket::receive(Buffer& buffer) const {
    SocketAddress sender;
    iovec space{buffer.data(), buffer.size()};
    alignas(cmsghdr) char control[CMSG_SPACE(sizeof(timespec))];
    msghdr message{sender.data(), SocketAddress::capacity(), &space, 1, control, sizeof control};
    const ssize_t length = m_socket ? recvmsg(m_socket.get(), &message, MSG_DONTWAIT) : -1;
    if (length < 0)
        return std::nullopt;
    // An empty packet, unlike std::nullopt, tells the caller that a datagram was consumed and more
    // may be waiting.
    if (message.msg_flags & MSG_TRUNC || (!m_remoteHost.empty() && sender.text() != m_remoteHost))
        return ReceivedPacket{};
    return ReceivedPacket{OctetView(buffer).first(length), timeOfArrival(message)};
}
