#include "platform/vpn/vpndProtocol.h"

#include <sys/socket.h>
#include <sys/uio.h>

#include <cerrno>
#include <cstring>
#include <utility>

bool VpndReader::fill(int socket) {
    if (m_begin == m_end)
        m_begin = m_end = 0;
    if (m_octets.size() - m_end < MAX_LENGTH) {
        std::memmove(m_octets.data(), m_octets.data() + m_begin, m_end - m_begin);
        m_end -= std::exchange(m_begin, 0);
    }
    const ssize_t count = recv(socket, m_octets.data() + m_end, m_octets.size() - m_end, MSG_DONTWAIT);
    if (count > 0)
        m_end += count;
    return count > 0 || (count < 0 && (errno == EAGAIN || errno == EINTR));
}

std::optional<VpndMessage> VpndReader::next() {
    VpndMessage message;
    const size_t available = m_end - m_begin;
    if (available < sizeof message.header)
        return std::nullopt;
    std::memcpy(&message.header, m_octets.data() + m_begin, sizeof message.header);
    if (available - sizeof message.header < message.header.length)
        return std::nullopt;
    message.packet = std::span(m_octets).subspan(m_begin + sizeof message.header, message.header.length);
    m_begin += sizeof message.header + message.header.length;
    return message;
}

ssize_t sendVpndMessage(int socket, const VpndHeader& header, OctetView packet) {
    iovec parts[] = {{const_cast<VpndHeader*>(&header), sizeof header},
                     {const_cast<uint8_t*>(packet.data()), packet.size()}};
    const msghdr message{.msg_iov = parts, .msg_iovlen = 2};
    const ssize_t sent = sendmsg(socket, &message, MSG_DONTWAIT | MSG_NOSIGNAL);
    return sent < 0 && (errno == EAGAIN || errno == EINTR) ? 0 : sent;
}
