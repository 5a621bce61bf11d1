// The socket of the voice channel. It waits for nothing.
#pragma once

#include <vector>

#include "platform/network/datagram.h"

class RtpSocket {
public:
    RtpSocket();

    bool open(const SocketAddress& local, const SocketAddress& remote);  // false with errno
    void close() { m_socket = {}; }
    bool hasFarEnd() const;             // else nothing is sent
    void mark(int priority, int dscp);  // also the sockets to come

    void send(OctetView packet) const;
    std::vector<uint8_t> receive() const;  // empty: none has come, or it is not from the far end

    // Readable while a datagram waits. It stays the same, and waiting for it does not keep a closed socket's port.
    int arrivals() const { return m_arrivals.get(); }

private:
    void applyMarks() const;

    Descriptor m_arrivals;
    Descriptor m_socket;
    SocketAddress m_remote;
    std::string m_remoteHost;  // empty: anybody may send
    int m_priority = 0;
    int m_dscp = 0;
};
