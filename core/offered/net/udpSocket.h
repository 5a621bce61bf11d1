// A UDP socket for an audio stream.
#pragma once

#include <chrono>
#include <cstddef>
#include <cstdint>

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

struct AudioSocketSettings {
    int dscp = 46;     // marks the packets, so that the network prefers them
    int priority = 6;  // the same for the frames of a VLAN
    // For Create(nullptr, port): an IPv4 address with its first octet the most significant; 0: any. No effect on a
    // phone that uses IPv6.
    uint32_t ownAddress = 0;
    bool pushPlaying = false;  // a server has pushed the sound: Create() does not mark the packets
};

// The results are 1 (done) or -1 (failed) unless a comment says otherwise. After Connect() the socket takes packets
// from that peer alone.
class CUDPSocket {
public:
    explicit CUDPSocket(const AudioSocketSettings& settings = {}) : m_settings(settings) {}

    // Both return the descriptor, and do nothing else if the socket is open already. -1: it cannot be opened or bound.
    int Create();
    int Create(const char* address, int port);  // also binds the socket to an address; null: to `ownAddress`
    int Connect(const char* address, int port);
    int Close();         // always 1. Forgets SetRecvTimeout() and SetBlocking()
    void resetFields();  // the same as Close(), but prints nothing

    int Send(const void* data, size_t length);  // returns how many bytes were sent, or -1. Only after Connect()
    // Waits for a packet, and returns how many bytes it has. -1: none has come in time, or it has failed. 0: the packet
    // is empty, the socket is not open, or it does not wait and has no packet.
    int Receive(void* buffer, size_t size);
    int SetRecvTimeout(int seconds, int microseconds);  // how long Receive() waits; 0: without limit
    int SetBlocking(bool blocking);                     // false: Receive() does not wait

    int SetTOS();                 // marks the packets as the settings say. Create() does it, but not for pushed sound
    int SetTTL();                 // packets may pass 64 routers
    void SetAudioDSCP(int dscp);  // marks the packets of the open socket with this DSCP. The settings stay

    int descriptor() const { return m_socket.get(); }

private:
    int open();
    bool bindTo(const SocketAddress& own);

    AudioSocketSettings m_settings;
    Descriptor m_socket;
    bool m_blocking = true;
    bool m_connected = false;
    std::chrono::microseconds m_receiveTime{0};  // 0: no limit
};
