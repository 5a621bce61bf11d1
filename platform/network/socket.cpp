#include "platform/network/socket.h"

#include <fcntl.h>
#include <poll.h>

#include <cerrno>

#include "platform/desk/deskNetwork.h"
#include "platform/host/host.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

namespace {

int waitFor(int descriptor, short event, int ticks) {
    const Deadline deadline = Deadline::afterTicks(ticks);
    pollfd watched[] = {{descriptor, event, 0}, {taskStopDescriptor(), POLLIN, 0}};
    for (;;) {
        const int ready = poll(watched, 2, deadline.pollMilliseconds());
        if (ready < 0 && errno != EINTR)
            return -1;
        if (ready > 0 && !watched[1].revents)
            return 1;
        if (ready > 0) {
            errno = ECANCELED;
            return -1;
        }
        if (ready == 0 && deadline.passed())
            return 0;
    }
}

bool keepOnInterface(int socket, int family) {
    if (!host().staysOnInterface() || family == AF_UNIX || family == AF_NETLINK)
        return true;
    const std::string name = host().interface();
    return setsockopt(socket, SOL_SOCKET, SO_BINDTODEVICE, name.c_str(), name.size() + 1) == 0;
}

}  // namespace

Descriptor openSocket(int family, int type, int protocol) {
    Descriptor opened(socket(family, type | SOCK_CLOEXEC, protocol));
    if (opened && !keepOnInterface(opened.get(), family))
        return {};
    return opened;
}

int bindSocket(int socket, const SocketAddress& address) {
    const auto own = address.text() == "0.0.0.0" ? deskAddress() : std::nullopt;
    const SocketAddress bound = own ? SocketAddress::of(own->text(), address.port()).value() : address;
    return bind(socket, bound.data(), bound.size());
}

int connectSocket(int socket, const SocketAddress& address, int ticks) {
    const int flags = fcntl(socket, F_GETFL);
    fcntl(socket, F_SETFL, flags | O_NONBLOCK);
    int error = connect(socket, address.data(), address.size()) == 0 ? 0 : errno;
    if (error == EINPROGRESS) {
        const int ready = waitWritable(socket, ticks);
        socklen_t size = sizeof error;
        if (ready == 1)
            getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
        else
            error = ready == 0 ? ETIMEDOUT : ECANCELED;
    }
    fcntl(socket, F_SETFL, flags);
    errno = error;
    return error ? -1 : 0;
}

int waitReadable(int descriptor, int ticks) {
    return waitFor(descriptor, POLLIN, ticks);
}

int waitWritable(int descriptor, int ticks) {
    return waitFor(descriptor, POLLOUT, ticks);
}
