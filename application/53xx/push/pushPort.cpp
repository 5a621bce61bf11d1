#include "application/53xx/push/pushPort.h"

#include <sys/socket.h>

#include "application/53xx/push/subscribeTask.h"
#include "application/53xx/push/trustedServers.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "manager/data/setting.h"
#include "platform/network/tcpStream.h"

namespace {

constexpr char NO_PUSH[] = "0000";
constexpr auto RETRY_INTERVAL = 10s;

RecursiveMutex mutex;
std::shared_ptr<PushPort> openPort;
Deadline nextTry = Deadline::never();  // to open the port, which another program has. Never: the port is not awaited
std::string pushesOfSettings;          // the value of PUSHCAP, which reads NO_PUSH while the port is awaited

Descriptor listenAt(int port) {
    constexpr int MAX_WAITING = 128;  // connections, while the task fetches something
    return listenTcp(SocketAddress::any(AF_INET, static_cast<uint16_t>(port)), MAX_WAITING);
}

void replaceBy(std::shared_ptr<PushPort> port) {
    {
        const std::lock_guard lock(mutex);
        std::swap(openPort, port);
    }
    if (port)
        port->close();
}

void awaitPort() {
    const std::lock_guard lock(mutex);
    nextTry = RETRY_INTERVAL;
    pushesOfSettings = setting<eDATA_PUSHCAP>();
    setSetting<eDATA_PUSHCAP>(NO_PUSH);
}

void awaitNoPort() {
    const std::lock_guard lock(mutex);
    if (!nextTry.isNever() && setting<eDATA_PUSHCAP>() == NO_PUSH)
        setSetting<eDATA_PUSHCAP>(pushesOfSettings);
    nextTry = Deadline::never();
}

}  // namespace

void PushPort::close() {
    const std::lock_guard lock(m_mutex);
    m_isOpen = false;
    shutdown(m_listener.get(), SHUT_RDWR);
    client.CancelRequest(true);
}

bool websOpenListen(int port) {
    replaceBy(nullptr);  // the former port may be the same
    Descriptor listener = listenAt(port);
    const bool isOpen = static_cast<bool>(listener);
    if (isOpen)
        replaceBy(std::make_shared<PushPort>(std::move(listener)));
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
    return isOpen;
}

void openPushPort() {
    awaitNoPort();
    const std::string pushes = setting<eDATA_PUSHCAP>();
    const int port = setting<eDATA_PUSHPORT>();
    if (pushes.find_first_not_of('0') == std::string::npos || !websCheckTPSList() || websOpenListen(port))
        return;
    logWarning("CUIMgr::msgParser() Push Agent:Could not open port %d", port);
    awaitPort();
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
}

Deadline tryAwaitedPushPort() {
    const std::lock_guard lock(mutex);
    if (!nextTry.passed())
        return nextTry;
    nextTry = RETRY_INTERVAL;
    if (Descriptor listener = listenAt(setting<eDATA_PUSHPORT>())) {
        openPort = std::make_shared<PushPort>(std::move(listener));
        awaitNoPort();
        logInfo("The port for pushes is free by now");
    }
    return nextTry;
}

void closePushPort() {
    awaitNoPort();
    replaceBy(nullptr);
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
    sendToTask(TASK_SUBSCRIBE, USER_HAS_LEFT);
}

std::shared_ptr<PushPort> currentPushPort() {
    const std::lock_guard lock(mutex);
    return openPort;
}
