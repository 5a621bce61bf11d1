// The socket of the voice channel. No function blocks.
#pragma once

#include "platform/dsp/frame.h"
#include "platform/network/datagram.h"

class RtpSocket {
public:
    using Buffer = std::array<uint8_t, 1500>;
    struct ReceivedPacket {
        OctetView packet;  // refers to the caller's buffer; empty if it was too long, or not from the far end
        SoundTime time;    // when the kernel received it
    };

    // Closes an open socket first. If this fails, returns false, sets errno, and leaves the socket closed. If `remote`
    // has no address, packets from any address are accepted, and none are sent.
    bool open(const SocketAddress& local, const SocketAddress& remote);
    void close() { m_socket = {}; }
    // Returns false if the socket is closed, or `remote` lacks address or port. Then send() does nothing.
    bool hasFarEnd() const;
    // Sets the 802.1p priority, which is used only on a VLAN, and the DSCP of sent packets, also for later sockets.
    void mark(int priority, int dscp);

    void send(OctetView packet) const;
    std::optional<ReceivedPacket> receive(Buffer& buffer) const;  // std::nullopt if no packet is waiting
    // Returns how many packets the kernel has dropped since open(), because they came from other hosts than the far
    // end, or the socket's buffer was full.
    uint32_t dropped() const { return m_socket ? droppedDatagrams(m_socket.get()) : 0; }

private:
    void applyMarks() const;

    Descriptor m_socket;
    SocketAddress m_remote;
    std::string m_remoteHost;  // if empty, packets from any address are accepted
    int m_priority = 0;
    int m_dscp = 0;
};
