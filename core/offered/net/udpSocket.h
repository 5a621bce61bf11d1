// A UDP socket for an audio stream.
#pragma once

#include <chrono>
#include <cstddef>
#include <cstdint>

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

struct AudioSocketSettings {
    int dscp = 46;             // marks the packets, so that the network prefers them
    int priority = 6;          // the same for the frames of a VLAN
    uint32_t ownAddress = 0;   // used when Create() gets no address; 0: any address
    bool pushPlaying = false;  // the sound was pushed by a server: nothing is marked
};

// The results are 1 (done) or -1 (failed) unless a comment says otherwise. After Connect() the socket takes packets
// from that peer alone.
class CUDPSocket {
public:
    explicit CUDPSocket(const AudioSocketSettings& settings = {}) : m_settings(settings) {}

    int Create();                               // returns the descriptor, or -1. No effect on an open socket
    int Create(const char* address, int port);  // also binds it to an address; null: the phone's own
    int Connect(const char* address, int port);
    int Close();
    void resetFields();  // the same as Close(), but prints nothing

    int Send(const void* data, size_t length);  // returns how many bytes were sent, or -1
    // How many bytes were received. 0: none has come, and the socket does not wait.
    int Receive(void* buffer, size_t size);
    int SetRecvTimeout(int seconds, int microseconds);
    int SetBlocking(bool blocking);

    int SetTOS();
    int SetTTL();
    void SetAudioDSCP(int dscp);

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
