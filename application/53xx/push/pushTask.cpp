#include "application/53xx/push/pushTask.h"

#include <algorithm>
#include <list>

#include "application/53xx/push/pushConnection.h"
#include "application/53xx/push/pushDelivery.h"
#include "application/53xx/push/pushForm.h"
#include "application/53xx/push/pushPort.h"
#include "application/browser/pushedPage.h"
#include "application/uimgr/services/pushListener.h"
#include "application/uimgr/services/pushQuestion.h"
#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/messages/inbox.h"

namespace {

constexpr size_t MAX_CONNECTIONS = 32;

// Anybody on the network can cause rejections, so their logging is rate-limited.
void logResponse(const PushConnection& connection, PushStatusCode status) {
    static RateLimitedLog refusals;
    const std::string text(websGetPushStatusText(status));
    if (status == PUSH_ACCEPTED)
        logInfo("Push from %s: %s", connection.peer().c_str(), text.c_str());
    else if (status != NO_PUSH_STATUS)
        refusals.warn("Push from %s: %s", connection.peer().c_str(), text.c_str());
}

bool handleEvent(const TaskMessage& message) {
    const auto page = message.get(PUSHED_PAGE_ENDED);
    if (page && page->status == PushedPageStatus::failed)
        logWarning("A pushed page cannot be shown (%d)", page->httpStatus);
    return page || message.is(PUSH_PORT_CHANGED);
}

class PushService {
public:
    // Switches to the current port, and closes expired connections. Returns when to call it next.
    Deadline update();
    std::vector<int> descriptors() const;
    void read(int descriptor);

private:
    void accept();
    void serve(PushConnection& connection);

    std::shared_ptr<PushPort> m_port;         // nullptr if no port is open
    std::list<PushConnection> m_connections;  // oldest first
    PushDelivery m_delivery;
};

Deadline PushService::update() {
    Deadline next = retryPushPort();
    if (std::shared_ptr<PushPort> port = currentPushPort(); port != m_port) {
        m_connections.clear();
        m_port = std::move(port);
    }
    for (auto connection = m_connections.begin(); connection != m_connections.end();) {
        if (connection->deadline().passed())
            serve(*connection);  // the request may have arrived in time while this task was busy
        if (connection->isFinished() || connection->deadline().passed()) {
            connection = m_connections.erase(connection);
            continue;
        }
        next = earlier(next, connection->deadline());
        ++connection;
    }
    return next;
}

std::vector<int> PushService::descriptors() const {
    std::vector<int> descriptors{m_port ? m_port->descriptor() : -1};
    for (const PushConnection& connection : m_connections)
        descriptors.push_back(connection.descriptor());
    return descriptors;
}

void PushService::read(int descriptor) {
    if (descriptor == m_port->descriptor())
        return accept();
    const auto connection = std::ranges::find(m_connections, descriptor, &PushConnection::descriptor);
    if (connection != m_connections.end())
        serve(*connection);
}

// If there are too many connections, a new one replaces the oldest. So idle connections cannot lock out a push server,
// which needs its connection only for a moment.
void PushService::accept() {
    for (size_t count = 0; count < MAX_CONNECTIONS; ++count) {
        Descriptor accepted = acceptTcp(m_port->descriptor(), NO_WAIT);
        if (!accepted)
            return;
        if (m_connections.size() == MAX_CONNECTIONS)
            m_connections.pop_front();
        serve(m_connections.emplace_back(std::move(accepted)));
    }
}

void PushService::serve(PushConnection& connection) {
    const std::optional<PushPost> post = connection.receive();
    if (!post)
        return;
    const PushDecision decision = websPushFormHandler(
        *post, {.admission = websPushStateHandler, .subscribedRecently = m_delivery.subscribedRecently()});
    connection.respond(decision.response);
    logResponse(connection, decision.response.push);
    if (decision.push)
        m_delivery.websSendMessage(*m_port, *decision.push);
}

}  // namespace

int tWBPush() {
    PushService service;
    return Inbox(TASK_WBPUSH)
        .serve({.handle = handleEvent,
                .runTimers = [&] { return service.update(); },
                .descriptors = [&] { return service.descriptors(); },
                .read = [&](int descriptor) { service.read(descriptor); }});
}

void startPushService() {
    constexpr int PRIORITY = 150, QUEUE_LENGTH = 20;
    setTaskMsgQId(TASK_WBPUSH, msgQCreate(QUEUE_LENGTH));
    if (taskSpawn("tWBPush", PRIORITY, 0, 0, tWBPush) == -1)
        logFailure("Cannot start tWBPush");
}

void bindPushDelegates() {
    websCloseListen.bind(closePushPort);
}
