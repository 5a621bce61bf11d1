#include "manager/ras/link/ttsListener.h"

#include <memory>

#include "core/log/rateLimitedLog.h"
#include "core/threads/backgroundTask.h"
#include "manager/ras/link/ccmsSocket.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/network/tcpStream.h"

namespace {

constexpr int PRIORITY = 204;
constexpr int BACKLOG = 2;
constexpr auto BIND_RETRY_INTERVAL = 20s;
constexpr auto ACCEPT_RETRY_INTERVAL = 100ms;

struct Port {
    uint16_t number;
    bool tls;
    Descriptor listener{};
};
using Ports = std::array<Port, 2>;

// Opens those ports that are not open yet. Returns true if both are open now.
bool open(Ports& ports) {
    const int family = stackConfiguredTo == IP_MODE_IPV4 ? AF_INET : AF_INET6;
    bool all = true;
    for (Port& port : ports) {
        if (!port.listener)
            port.listener = listenTcp(SocketAddress::any(family, port.number), BACKLOG);
        if (port.listener)
            continue;
        static RateLimitedLog log;
        log.warn("Cannot listen for the call server on port %u", port.number);
        all = false;
    }
    return all;
}

void accept(const Port& port, const std::function<void(IncomingConnection)>& handle) {
    IncomingConnection incoming{.socket = acceptTcp(port.listener.get(), NO_WAIT), .onTlsPort = port.tls};
    if (!incoming.socket) {
        taskDelay(ACCEPT_RETRY_INTERVAL);
        return;
    }
    const std::optional<SocketAddress> peer = peerAddressOf(incoming.socket.get());
    if (peer && incoming.peer.setIPAddress(peer->text().substr(0, peer->text().find('%'))))
        handle(std::move(incoming));
}

int waitTcpConnection(Ports& ports, const std::function<void(IncomingConnection)>& handle) {
    for (;;) {
        const Deadline nextTry = open(ports) ? Deadline::never() : Deadline(BIND_RETRY_INTERVAL);
        const auto ready = waitAnyReadable({ports[0].listener.get(), ports[1].listener.get()}, nextTry);
        if (!ready)
            return 0;
        for (const Port& port : ports)
            if (std::ranges::count(*ready, port.listener.get()) != 0)
                accept(port, handle);
    }
}

}  // namespace

// Opens the ports before it returns, since the server may be connecting already.
void startTtsListener(std::function<void(IncomingConnection)> handle) {
    static NeverDestroyed<BackgroundTask> task("tConnect", PRIORITY);
    if (task->isRunning())
        return;
    const auto ports = std::make_shared<Ports>(Ports{{{1720, false}, {1300, true}}});
    open(*ports);
    task->start([ports, handle = std::move(handle)] { return waitTcpConnection(*ports, handle); });
}
