// An accepted connection on the push port. All functions are non-blocking, since anybody may connect.
#pragma once

#include <string>

#include "application/53xx/push/pushPost.h"
#include "platform/network/tcpStream.h"

class PushConnection {
public:
    explicit PushConnection(Descriptor accepted);

    int descriptor() const { return m_stream.descriptor(); }
    const std::string& peer() const { return m_peer; }
    Deadline deadline() const { return m_deadline; }  // the caller must close the connection at this time

    // Reads the available data. Returns the request when it is complete: then call respond(). Returns std::nullopt if
    // the request is incomplete, or if it was invalid and has been rejected automatically. Call receive() whenever data
    // arrives, also after the response, to discard the rest.
    std::optional<PushPost> receive();
    void respond(const PushResponse& response);  // also sets deadline() to two seconds from now
    // Returns true if the peer has closed the connection, or sends too much data after the response.
    bool isFinished() const { return m_isFinished; }

private:
    static constexpr auto POST_TIMEOUT = 5s, LINGER_TIMEOUT = 2s;

    std::string_view receiveSome();

    TcpStream m_stream;
    const std::string m_peer;
    Deadline m_deadline = POST_TIMEOUT;
    std::array<uint8_t, 4096> m_buffer;
    std::string m_received;
    bool m_acceptsWml = false;  // the peer accepts a response in WML
    bool m_hasResponded = false;
    size_t m_discardLimit = 64 << 10;  // how much data may still arrive after the response
    bool m_isFinished = false;
};
