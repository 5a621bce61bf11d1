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
Deadline nextRetry = Deadline::never();  // never() unless opening the port has failed
std::string configuredPushCap;           // the original value of PUSHCAP, which is NO_PUSH between retries

Descriptor listenAt(int port) {
    constexpr int BACKLOG = 128;  // connections that arrive while the task fetches something
    return listenTcp(SocketAddress::any(AF_INET, static_cast<uint16_t>(port)), BACKLOG);
}

void replacePort(std::shared_ptr<PushPort> port) {
    {
        const std::lock_guard lock(mutex);
        std::swap(openPort, port);
    }
    if (port)
        port->close();
}

void scheduleRetry() {
    const std::lock_guard lock(mutex);
    nextRetry = RETRY_INTERVAL;
    configuredPushCap = setting<eDATA_PUSHCAP>();
    setSetting<eDATA_PUSHCAP>(NO_PUSH);
}

void cancelRetry() {
    const std::lock_guard lock(mutex);
    if (!nextRetry.isNever() && setting<eDATA_PUSHCAP>() == NO_PUSH)
        setSetting<eDATA_PUSHCAP>(configuredPushCap);
    nextRetry = Deadline::never();
}

}  // namespace

void PushPort::close() {
    const std::lock_guard lock(m_mutex);
    m_isOpen = false;
    shutdown(m_listener.get(), SHUT_RDWR);
    httpClient.CancelRequest(true);
}

bool websOpenListen(int port) {
    replacePort(nullptr);  // the previous port may have the same number
    Descriptor listener = listenAt(port);
    const bool isOpen = static_cast<bool>(listener);
    if (isOpen)
        replacePort(std::make_shared<PushPort>(std::move(listener)));
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
    return isOpen;
}

void openPushPort() {
    cancelRetry();
    const std::string pushes = setting<eDATA_PUSHCAP>();
    const int port = setting<eDATA_PUSHPORT>();
    if (pushes.find_first_not_of('0') == std::string::npos || !websCheckTPSList() || websOpenListen(port))
        return;
    logWarning("CUIMgr::msgParser() Push Agent:Could not open port %d", port);
    scheduleRetry();
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
}

Deadline retryPushPort() {
    const std::lock_guard lock(mutex);
    if (!nextRetry.passed())
        return nextRetry;
    nextRetry = RETRY_INTERVAL;
    if (Descriptor listener = listenAt(setting<eDATA_PUSHPORT>())) {
        openPort = std::make_shared<PushPort>(std::move(listener));
        cancelRetry();
        logInfo("The port for pushes is free by now");
    }
    return nextRetry;
}

void closePushPort() {
    cancelRetry();
    replacePort(nullptr);
    sendToTask(TASK_WBPUSH, PUSH_PORT_CHANGED);
    sendToTask(TASK_SUBSCRIBE, CANCEL_SUBSCRIPTIONS);
}

std::shared_ptr<PushPort> currentPushPort() {
    const std::lock_guard lock(mutex);
    return openPort;
}
