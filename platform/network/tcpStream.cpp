/*
 * Opens, accepts and configures TCP connections, and implements the attempts of Stream with send()
 * and recv(). TcpStream only translates the result of one system call into a Step, and the retry
 * loop of Stream does the waiting.
 */
#include "platform/network/tcpStream.h"

#include <netinet/tcp.h>

#include <cerrno>

Descriptor connectTcp(const SocketAddress& peer, Deadline deadline) {
    Descriptor socket = openSocket(peer.family(), SOCK_STREAM);
    if (!socket || connectSocket(socket.get(), peer, deadline) != 0)
        return {};
    return socket;
}

Descriptor listenTcp(const SocketAddress& local, int backlog) {
    // The listener is non-blocking, since a connection can vanish between the wait and accept4(),
    // which would then block beyond the deadline.
    Descriptor socket = openSocket(local.family(), SOCK_STREAM | SOCK_NONBLOCK);
    // SO_REUSEADDR only helps if it is set before binding.
    if (!socket || !setSocketOption(socket.get(), SOL_SOCKET, SO_REUSEADDR, 1) ||
        bindSocket(socket.get(), local) != 0 || listen(socket.get(), backlog) != 0)
        return {};
    return socket;
}

Descriptor acceptTcp(int listener, Deadline deadline) {
    for (;;) {
        const int ready = waitReadable(listener, deadline);
        if (ready == 0)
            errno = ETIMEDOUT;
        if (ready != 1)
            return {};
        // On Linux, the accepted socket does not inherit SOCK_NONBLOCK from the listener. Stream
        // sets it later.
        Descriptor accepted(accept4(listener, nullptr, nullptr, SOCK_CLOEXEC));
        // In these cases, the loop waits for the next connection with the same deadline. errno
        // only has a meaning if accept4() failed, so `accepted` is tested first.
        const bool peerGaveUp = errno == EAGAIN || errno == ECONNABORTED || errno == EINTR;
        if (accepted || !peerGaveUp)
            return accepted;
    }
}

bool setTcpKeepAlive(int socket, const std::optional<TcpKeepAlive>& keepAlive) {
    if (!setSocketOption(socket, SOL_SOCKET, SO_KEEPALIVE, keepAlive.has_value()))
        return false;
    // With idle 60 s, interval 10 s and 5 probes, a silent peer is given up after about 60 + 5 *
    // 10 = 110 s.
    return !keepAlive ||
           (setSocketOption(socket, IPPROTO_TCP, TCP_KEEPIDLE, static_cast<int>(keepAlive->idle.count())) &&
            setSocketOption(socket, IPPROTO_TCP, TCP_KEEPINTVL, static_cast<int>(keepAlive->interval.count())) &&
            setSocketOption(socket, IPPROTO_TCP, TCP_KEEPCNT, keepAlive->probes));
}

std::optional<int> unacknowledgedRetransmits(int socket) {
    tcp_info state{};
    socklen_t size = sizeof state;
    if (getsockopt(socket, IPPROTO_TCP, TCP_INFO, &state, &size) != 0 || state.tcpi_unacked == 0)
        return std::nullopt;
    return state.tcpi_retransmits;
}

Stream::Step TcpStream::trySend(OctetView octets) {
    // Without MSG_NOSIGNAL, sending to a closed connection would raise SIGPIPE, which ends the
    // program by default.
    const ssize_t count = send(descriptor(), octets.data(), octets.size(), MSG_NOSIGNAL);
    if (count >= 0)
        return {Step::moved, static_cast<size_t>(count)};
    return {errno == EAGAIN ? Step::needsRoom : errno == EPIPE ? Step::closed : Step::failed};
}

Stream::Step TcpStream::tryReceive(std::span<uint8_t> buffer) {
    const ssize_t count = recv(descriptor(), buffer.data(), buffer.size(), 0);
    // 0 means that the peer has finished sending. The buffer must not be empty, since recv() would
    // return 0 for that too.
    if (count > 0)
        return {Step::moved, static_cast<size_t>(count)};
    return {count == 0 ? Step::closed : errno == EAGAIN ? Step::needsInput : Step::failed};
}
