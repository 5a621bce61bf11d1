// A UDP socket for an audio stream.
#pragma once

#include <chrono>
#include <cstddef>
#include <cstdint>

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

struct AudioSocketSettings {
    int dscp = 46;
    int priority = 6;  // the 802.1p priority on a VLAN
    // For Create(nullptr, port): an IPv4 address in host byte order, or 0 for any. Ignored if the phone uses IPv6.
    uint32_t ownAddress = 0;
    bool pushPlaying = false;  // pushed audio instead of a call: Create() does not call SetTOS()
};

// Functions return 1 on success and -1 on failure unless a comment says otherwise. After Connect(), the socket only
// receives packets from that peer.
class CUDPSocket {
public:
    explicit CUDPSocket(const AudioSocketSettings& settings = {}) : m_settings(settings) {}

    // These return the descriptor, or -1 if the socket cannot be opened or bound. No effect if it is already open.
    int Create();
    int Create(const char* address, int port);  // also binds the socket; nullptr means `ownAddress`
    int Connect(const char* address, int port);
    int Close();         // always returns 1. Also resets SetRecvTimeout() and SetBlocking()
    void resetFields();  // same as Close(), but prints nothing

    int Send(const void* data, size_t length);  // only after Connect(). Returns the number of bytes sent, or -1
    // Waits for a packet, and returns its length. Returns -1 on timeout or failure. Returns 0 if the packet is empty,
    // if the socket is not open, or if it is non-blocking and there is no packet.
    int Receive(void* buffer, size_t size);
    int SetRecvTimeout(int seconds, int microseconds);  // for Receive(); 0 means no timeout
    int SetBlocking(bool blocking);                     // for Receive()

    int SetTOS();                 // applies the DSCP and the priority of the settings
    int SetTTL();                 // sets the time to live to 64
    void SetAudioDSCP(int dscp);  // changes the DSCP of the open socket, but not of the settings

    int descriptor() const { return m_socket.get(); }

private:
    int open();
    bool bindTo(const SocketAddress& own);

    AudioSocketSettings m_settings;
    Descriptor m_socket;
    bool m_blocking = true;
    bool m_connected = false;
    std::chrono::microseconds m_receiveTime{0};  // 0 means no timeout
};
