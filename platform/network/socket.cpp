/*
 * Creates, binds and connects sockets, and reads their addresses. The other functions here that
 * open a socket build on openSocket, which ties it to the host's interface before the caller can
 * use it. Failures are reported through errno, so a step after the failing call must not leave
 * another value there.
 */
#include "platform/network/socket.h"

#include <fcntl.h>

#include <cerrno>
#include <mutex>
#include <set>

#include "platform/console/console.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/simulator/simulatorNetwork.h"
#include "platform/tasks/mutex.h"

namespace {

// Unix and netlink sockets do not send through a network interface, so they need no binding. The
// length passed to the kernel includes the final null character: 5 for "eth0".
bool keepOnInterface(int socket, int family) {
    if (!host().bindsToInterface() || family == AF_UNIX || family == AF_NETLINK)
        return true;
    const std::string name = host().interface();
    return setsockopt(socket, SOL_SOCKET, SO_BINDTODEVICE, name.c_str(), name.size() + 1) == 0;
}

// `ask` is getsockname or getpeername. `size` goes in as the room available, which is enough for
// IPv6, and comes back as the length of the address.
std::optional<SocketAddress> addressOf(int socket, int (*ask)(int, sockaddr*, socklen_t*)) {
    SocketAddress address;
    socklen_t size = SocketAddress::capacity();
    return ask(socket, address.data(), &size) == 0 ? std::optional(address) : std::nullopt;
}

void reportMissingRightOnce(const char* purpose) {
    static Mutex mutex;
    static NeverDestroyed<std::set<std::string>> reported;
    const std::lock_guard lock(mutex);
    // insert() tells whether the purpose is new, so each one is printed once, even if several
    // tasks fail at the same time.
    if (reported->insert(purpose).second)
        printLine("%s does not work: it needs the right to open raw sockets (CAP_NET_RAW)", purpose);
}

}  // namespace

Descriptor openSocket(int family, int type, int protocol) {
    // Setting SOCK_CLOEXEC at creation leaves no moment in which a program started by another
    // thread could inherit the socket.
    Descriptor opened(socket(family, type | SOCK_CLOEXEC, protocol));
    if (opened && !keepOnInterface(opened.get(), family))
        return {};
    return opened;
}

Descriptor openRawSocket(int family, int protocol, const char* purpose) {
    Descriptor opened = openSocket(family, SOCK_RAW, protocol);
    if (!opened && (errno == EPERM || errno == EACCES)) {
        reportMissingRightOnce(purpose);
        // Printing may have changed errno. EACCES also becomes EPERM here, so callers have one
        // value to check.
        errno = EPERM;
    }
    return opened;
}

int bindSocket(int socket, const SocketAddress& address) {
    const auto own = address.text() == "0.0.0.0" ? simulatorAddress() : std::nullopt;
    const SocketAddress bound = own ? own->withPort(address.port()) : address;
    return bind(socket, bound.data(), bound.size());
}

int connectSocket(int socket, const SocketAddress& address, Deadline deadline) {
    const int flags = fcntl(socket, F_GETFL);
    // In non-blocking mode, connect() returns at once with EINPROGRESS, and the wait below can end
    // at the deadline.
    fcntl(socket, F_SETFL, flags | O_NONBLOCK);
    int error = connect(socket, address.data(), address.size()) == 0 ? 0 : errno;
    if (error == EINPROGRESS) {
        const int ready = waitWritable(socket, deadline);
        socklen_t size = sizeof error;
        // Writable only means that the attempt has ended. SO_ERROR tells how: 0 if connected,
        // otherwise the error.
        if (ready == 1)
            getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
        else
            error = ready == 0 ? ETIMEDOUT : ECANCELED;
    }
    // The caller's flags are restored before errno is set, since fcntl() can change errno.
    fcntl(socket, F_SETFL, flags);
    errno = error;
    return error ? -1 : 0;
}

bool setSocketOption(int socket, int level, int option, int value) {
    return setsockopt(socket, level, option, &value, sizeof value) == 0;
}

std::optional<SocketAddress> localAddressOf(int socket) {
    return addressOf(socket, getsockname);
}

std::optional<SocketAddress> peerAddressOf(int socket) {
    return addressOf(socket, getpeername);
}
