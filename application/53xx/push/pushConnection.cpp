#include "application/53xx/push/pushConnection.h"

#include <sys/socket.h>

#include <algorithm>

PushConnection::PushConnection(Descriptor accepted)
    : m_stream(std::move(accepted)), m_peer(peerAddressOf(descriptor()).value_or(SocketAddress()).text()) {}

std::optional<PushPost> PushConnection::receive() {
    while (!m_hasResponded) {
        const std::string_view octets = receiveSome();
        if (octets.empty())
            return std::nullopt;
        m_received += octets;
        PostParseResult request = parsePost(m_received);
        m_acceptsWml = request.acceptsWml;
        if (request.post)
            return std::move(request.post);
        if (request.error)
            respond(*request.error);
    }
    const size_t discarded = receiveSome().size();
    m_isFinished |= discarded > m_discardLimit;
    m_discardLimit -= std::min(discarded, m_discardLimit);
    return std::nullopt;
}

// Returns an empty view if no data is available or the peer has closed the connection.
std::string_view PushConnection::receiveSome() {
    const Stream::Received received = m_stream.receiveSome(m_buffer, NO_WAIT);
    m_isFinished = received.status != StreamStatus::done && received.status != StreamStatus::timedOut;
    return textOf(std::span(m_buffer).first(received.count));
}

// Data that arrives later is still read for a moment. Closing a socket with unread data resets the connection, possibly
// before the peer has read the response.
void PushConnection::respond(const PushResponse& response) {
    m_stream.sendAll(octetsOf(responseText(response, m_acceptsWml)), NO_WAIT);
    shutdown(descriptor(), SHUT_WR);
    m_hasResponded = true;
    m_deadline = LINGER_TIMEOUT;
}
