// The socket of the voice channel. No function waits.
#pragma once

#include "platform/dsp/frame.h"
#include "platform/network/datagram.h"

class RtpSocket {
public:
    using Buffer = std::array<uint8_t, 1500>;
    struct Arrival {
        OctetView packet;  // lies in the caller's buffer. Empty: it was too long, or not from the far end
        SoundTime time;    // when the machine received it, which may be a while ago
    };

    bool open(const SocketAddress& local, const SocketAddress& remote);  // false with errno
    void close() { m_socket = {}; }
    bool hasFarEnd() const;  // false: the socket is closed, or has no address to send to; then send() does nothing
    void mark(int priority, int dscp);  // the priority marks of the packets, also after the next open()

    void send(OctetView packet) const;
    std::optional<Arrival> receive(Buffer& buffer) const;  // none: no packet has come
    // How many packets the kernel has dropped, nearly all because they were not from the far end.
    uint32_t dropped() const { return m_socket ? droppedDatagrams(m_socket.get()) : 0; }

private:
    void applyMarks() const;

    Descriptor m_socket;
    SocketAddress m_remote;
    std::string m_remoteHost;  // empty: packets from any address are taken
    int m_priority = 0;
    int m_dscp = 0;
};
