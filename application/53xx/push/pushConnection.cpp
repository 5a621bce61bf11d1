#include "application/53xx/push/pushConnection.h"

#include <sys/socket.h>

PushConnection::PushConnection(Descriptor accepted)
    : m_stream(std::move(accepted)), m_peer(peerAddressOf(descriptor()).value_or(SocketAddress()).text()) {}

std::optional<PushPost> PushConnection::receive() {
    while (!m_isAnswered) {
        const std::string_view octets = receiveSome();
        if (octets.empty())
            return std::nullopt;
        m_received += octets;
        PostReading reading = readPost(m_received);
        m_takesWml = reading.takesWml;
        if (reading.post)
            return std::move(reading.post);
        if (reading.refusal)
            answer(*reading.refusal);
    }
    const size_t dropped = receiveSome().size();
    m_isOver |= dropped > m_mayDrop;
    m_mayDrop -= dropped;
    return std::nullopt;
}

// Answers nothing if nothing has come just now, or if the other end has closed the connection.
std::string_view PushConnection::receiveSome() {
    const Stream::Received received = m_stream.receiveSome(m_buffer, NO_WAIT);
    m_isOver = received.status != StreamStatus::done && received.status != StreamStatus::timedOut;
    return textOf(std::span(m_buffer).first(received.count));
}

// What still comes is read for a moment. Octets that nobody reads would break the connection off before the answer is
// read.
void PushConnection::answer(const PushAnswer& answer) {
    m_stream.sendAll(octetsOf(answerText(answer, m_takesWml)), NO_WAIT);
    shutdown(descriptor(), SHUT_WR);
    m_isAnswered = true;
    m_end = BODY_TIMEOUT;
}
