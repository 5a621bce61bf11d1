// TCP connections: connects, accepts, and sends and receives by a Stream.
#pragma once

#include "platform/network/socket.h"
#include "platform/network/stream.h"

// Each answers an empty descriptor with errno when it fails: ETIMEDOUT at the deadline, ECANCELED when the calling task
// has been asked to end. To set options or a local port before connecting, use the functions of socket.h instead.
Descriptor connectTcp(const SocketAddress& peer, Deadline deadline);
Descriptor listenTcp(const SocketAddress& local, int backlog = 4);  // works also on a port that was in use a moment ago
Descriptor acceptTcp(int listener, Deadline deadline);              // peerAddressOf (socket.h) tells who has connected

// While a connection is idle, TCP asks the peer whether it is still there.
struct TcpKeepAlive {
    std::chrono::seconds idle;      // the time until the first question
    std::chrono::seconds interval;  // the time between questions
    int probes;                     // after so many unanswered questions the connection has failed
};
bool setTcpKeepAlive(int socket, const std::optional<TcpKeepAlive>& keepAlive);  // none: TCP does not ask

// How often TCP has repeated the oldest data that the peer has not acknowledged. None: nothing awaits acknowledgement.
std::optional<int> repeatsWithoutAcknowledgement(int socket);

class TcpStream final : public Stream {
public:
    explicit TcpStream(Descriptor connected) : Stream(std::move(connected)) {}

private:
    Step trySend(OctetView octets) override;
    Step tryReceive(std::span<uint8_t> buffer) override;
};
