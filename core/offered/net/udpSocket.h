// The UDP socket of an audio stream.
#pragma once

#include <chrono>
#include <cstddef>
#include <cstdint>

#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

// What a socket is marked with, and which address it takes when none is given (0: any).
struct AudioSocketSettings {
    int dscp = 46;
    int priority = 6;
    uint32_t ownAddress = 0;
    bool pushPlaying = false;  // pushed audio goes unmarked
};

// 1 is success and -1 failure, unless said otherwise. Sends and receives only what it exchanges with its peer once
// connected.
class CUDPSocket {
public:
    explicit CUDPSocket(const AudioSocketSettings& settings = {}) : m_settings(settings) {}

    int Create();                               // the descriptor or -1; an open socket stays as it is
    int Create(const char* address, int port);  // the same, bound; null: the phone's own address
    int Connect(const char* address, int port);
    int Close();
    void resetFields();  // the same without a word on the console

    int Send(const void* data, size_t length);  // the count or -1
    int Receive(void* buffer, size_t size);     // the count, 0 when a non-blocking socket has nothing, or -1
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
