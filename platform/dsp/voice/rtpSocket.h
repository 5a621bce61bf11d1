// The socket of the voice channel. No function waits.
#pragma once

#include "platform/dsp/frame.h"
#include "platform/network/datagram.h"

class RtpSocket {
public:
    using Buffer = std::array<uint8_t, 1500>;
    struct ReceivedPacket {
        OctetView packet;  // lies in the caller's buffer. Empty: it was too long, or not from the far end
        SoundTime time;    // when the machine received it, which may be a while ago
    };

    // Closes an open socket first. False, with errno: the socket is closed. If `remote` has no address, packets
    // from everywhere are taken, and none is sent.
    bool open(const SocketAddress& local, const SocketAddress& remote);
    void close() { m_socket = {}; }
    bool hasFarEnd() const;  // false: send() does nothing, since the socket is closed or `remote` lacks address or port
    // Marks the packets that are sent from now on, also after the next open(). `priority` is that of 802.1p, and counts
    // only on a VLAN.
    void mark(int priority, int dscp);

    void send(OctetView packet) const;
    std::optional<ReceivedPacket> receive(Buffer& buffer) const;  // none: no packet is waiting
    // How many packets the kernel has dropped since open(): those from other hosts than the far end, and those for
    // which there was no room.
    uint32_t dropped() const { return m_socket ? droppedDatagrams(m_socket.get()) : 0; }

private:
    void applyMarks() const;

    Descriptor m_socket;
    SocketAddress m_remote;
    std::string m_remoteHost;  // empty: packets from any address are taken
    int m_priority = 0;
    int m_dscp = 0;
};
