// TCP: making connections, taking them, and the stream over one.
#pragma once

#include "platform/network/socket.h"
#include "platform/network/stream.h"

// Each is empty with errno on failure: ETIMEDOUT at the deadline, ECANCELED when the task is asked to end. Who needs
// options or a local port before connecting takes the steps of socket.h himself.
Descriptor connectTcp(const SocketAddress& peer, Deadline deadline);
Descriptor listenTcp(const SocketAddress& local, int backlog = 4);  // also on a port that was in use a moment ago
Descriptor acceptTcp(int listener, Deadline deadline);              // peerAddressOf tells who it is

struct TcpKeepAlive {
    std::chrono::seconds idle;
    std::chrono::seconds interval;
    int probes;
};
bool setTcpKeepAlive(int socket, const std::optional<TcpKeepAlive>& keepAlive);  // none: off

// How often TCP has repeated the oldest data that the peer has not acknowledged. None: nothing awaits acknowledgement.
std::optional<int> repeatsWithoutAcknowledgement(int socket);

class TcpStream final : public Stream {
public:
    explicit TcpStream(Descriptor connected) : Stream(std::move(connected)) {}

private:
    Step trySend(OctetView octets) override;
    Step tryReceive(std::span<uint8_t> buffer) override;
};
