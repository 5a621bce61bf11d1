// Connects and accepts TCP connections, and wraps them in a Stream.
#pragma once

#include "platform/network/socket.h"
#include "platform/network/stream.h"

// Return an empty descriptor with errno on failure: ETIMEDOUT at the deadline, ECANCELED if the calling task has been
// told to stop. To set options or a local port before connecting, use the functions of socket.h instead.
Descriptor connectTcp(const SocketAddress& peer, Deadline deadline);
Descriptor listenTcp(const SocketAddress& local, int backlog = 4);  // also works if the port was in use a moment ago
Descriptor acceptTcp(int listener, Deadline deadline);  // peerAddressOf (socket.h) returns the peer's address

// TCP sends keep-alive probes on an idle connection.
struct TcpKeepAlive {
    std::chrono::seconds idle;      // the time until the first probe
    std::chrono::seconds interval;  // the time between probes
    int probes;                     // the connection fails after this number of unanswered probes
};
bool setTcpKeepAlive(int socket, const std::optional<TcpKeepAlive>& keepAlive);  // std::nullopt disables it

// Returns how often TCP has retransmitted the oldest unacknowledged data, or std::nullopt if there is none.
std::optional<int> unacknowledgedRetransmits(int socket);

class TcpStream final : public Stream {
public:
    explicit TcpStream(Descriptor connected) : Stream(std::move(connected)) {}

private:
    Step trySend(OctetView octets) override;
    Step tryReceive(std::span<uint8_t> buffer) override;
};
