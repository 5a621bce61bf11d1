// A connection to the phone's port for pushes. It never waits for the other end, who may be a stranger.
#pragma once

#include <string>

#include "application/53xx/push/pushPost.h"
#include "platform/network/tcpStream.h"

class PushConnection {
public:
    explicit PushConnection(Descriptor accepted);

    int descriptor() const { return m_stream.descriptor(); }
    const std::string& peer() const { return m_peer; }
    Deadline end() const { return m_end; }  // of the other end's time

    // Takes what has come, and answers the post once it is whole. What is to be refused at once, is.
    std::optional<PushPost> receive();
    void answer(const PushAnswer& answer);
    bool isOver() const { return m_isOver; }

private:
    static constexpr auto FOR_THE_POST = 5s, FOR_THE_REST = 2s;

    std::string_view receiveSome();

    TcpStream m_stream;
    const std::string m_peer;
    Deadline m_end = FOR_THE_POST;
    std::array<uint8_t, 4096> m_buffer;
    std::string m_received;
    bool m_takesWml = false;
    bool m_isAnswered = false;
    size_t m_mayDrop = 64 << 10;  // octets behind the answer
    bool m_isOver = false;
};
