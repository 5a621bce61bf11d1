// A connection that somebody has made to the phone's port for pushes. It never waits for the other end, which may be a
// stranger.
#pragma once

#include <string>

#include "application/53xx/push/pushPost.h"
#include "platform/network/tcpStream.h"

class PushConnection {
public:
    explicit PushConnection(Descriptor accepted);

    int descriptor() const { return m_stream.descriptor(); }
    const std::string& peer() const { return m_peer; }  // the address of the other end
    Deadline deadline() const { return m_end; }         // the caller closes the connection at this time

    // Reads what has come. Returns the post once it is complete: the caller then calls answer(). None: call it again
    // when more has come, even after the answer, to drop the rest. To a request that is no valid post it sends the
    // answer itself.
    std::optional<PushPost> receive();
    void answer(const PushAnswer& answer);    // sends it. deadline() is then two seconds away
    bool isOver() const { return m_isOver; }  // the other end has closed it, or sends too much after the answer

private:
    static constexpr auto POST_TIMEOUT = 5s, BODY_TIMEOUT = 2s;

    std::string_view receiveSome();

    TcpStream m_stream;
    const std::string m_peer;
    Deadline m_end = POST_TIMEOUT;
    std::array<uint8_t, 4096> m_buffer;
    std::string m_received;
    bool m_takesWml = false;  // the sender of the post accepts an answer in WML
    bool m_isAnswered = false;
    size_t m_mayDrop = 64 << 10;  // octets that may still come after the answer. They are dropped
    bool m_isOver = false;
};
