// The socket of the voice channel. It waits for nothing.
#pragma once

#include "platform/dsp/frame.h"
#include "platform/network/datagram.h"

class RtpSocket {
public:
    using Buffer = std::array<uint8_t, 1500>;
    struct Arrival {
        OctetView packet;  // in the caller's buffer. Empty: it was too long, or not from the far end
        SoundTime time;    // however long it has waited in the socket
    };

    bool open(const SocketAddress& local, const SocketAddress& remote);  // false with errno
    void close() { m_socket = {}; }
    bool hasFarEnd() const;             // else nothing is sent
    void mark(int priority, int dscp);  // also the sockets to come

    void send(OctetView packet) const;
    std::optional<Arrival> receive(Buffer& buffer) const;                                 // none: none waits
    uint32_t dropped() const { return m_socket ? droppedDatagrams(m_socket.get()) : 0; }  // nearly all from strangers

private:
    void applyMarks() const;

    Descriptor m_socket;
    SocketAddress m_remote;
    std::string m_remoteHost;  // empty: anybody may send
    int m_priority = 0;
    int m_dscp = 0;
};
