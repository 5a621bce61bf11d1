#include "application/53xx/push/pushPort.h"

#include <sys/socket.h>

#include "application/53xx/push/subscribeTask.h"
#include "core/messages/sendToTask.h"
#include "platform/network/tcpStream.h"

namespace {

constexpr int MOST_WAITING = 128;  // while the task fetches something

Mutex mutex;
std::shared_ptr<PushPort> openPort;

void replaceBy(std::shared_ptr<PushPort> port) {
    {
        const std::lock_guard lock(mutex);
        std::swap(openPort, port);
    }
    if (port)
        port->close();
}

}  // namespace

void PushPort::close() {
    const std::lock_guard lock(m_mutex);
    m_isOpen = false;
    shutdown(m_listener.get(), SHUT_RDWR);
    client.CancelRequest(true);
}

bool websOpenListen(int port) {
    replaceBy(nullptr);  // or it would hold the port
    Descriptor listener = listenTcp(SocketAddress::any(AF_INET, static_cast<uint16_t>(port)), MOST_WAITING);
    const bool isOpen = static_cast<bool>(listener);
    if (isOpen)
        replaceBy(std::make_shared<PushPort>(std::move(listener)));
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
    return isOpen;
}

void closePushPort() {
    replaceBy(nullptr);
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
    sendToTask(TASK_SUBSCRIBE, USER_HAS_LEFT);
}

std::shared_ptr<PushPort> currentPushPort() {
    const std::lock_guard lock(mutex);
    return openPort;
}
