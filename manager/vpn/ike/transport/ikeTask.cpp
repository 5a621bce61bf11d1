/*
 * Runs the IKE engine in a single thread, so that messages, timers and requests reach it one after
 * the other. post() queues a request in the scheduler, whose callback wake() ends the wait in
 * run(). Each round of run() handles messages, then due steps, then copies the engine's status for
 * other threads under m_statusMutex.
 */
#include "manager/vpn/ike/transport/ikeTask.h"

#include <any>
#include <mutex>

#include "manager/vpn/log/vpnLog.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

namespace {
constexpr int PRIORITY = 100;
}

IkeTask::IkeTask(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeListener& listener)
    : m_wakeQueue(msgQCreate(1)),
      m_scheduler(Scheduler::Clock::now, [this] { wake(); }),
      m_sockets(m_scheduler, ports, localAddress),
      m_publishingListener(*this, listener),
      m_engine(m_scheduler, m_sockets, sas, m_publishingListener, localAddress) {}

IkeTask::~IkeTask() {
    if (m_task > 0) {
        taskDelete(m_task);
        // The thread waits on the queue until it ends, so it must be joined before the queue is
        // deleted.
        taskJoin(m_task, WAIT_FOREVER);
    }
    msgQDelete(m_wakeQueue);
}

bool IkeTask::start() {
    if (!m_sockets.isOpen())
        return false;
    m_task = taskSpawn("ike", PRIORITY, 0, 0, [this] { return run(); });
    return m_task > 0;
}

void IkeTask::post(std::function<void(IkeEngine&)> request) {
    m_scheduler.post([this, request = std::move(request)] { request(m_engine); });
}

IkeStatus IkeTask::status() const {
    const std::lock_guard lock(m_statusMutex);
    return m_status;
}

int IkeTask::run() {
    for (;;) {
        m_sockets.receive([this](const IkePath& path, OctetView message) { m_engine.handleMessage(path, message); });
        m_scheduler.runDueSteps();
        publish();
        std::vector<int> awaited = m_sockets.descriptors();
        awaited.push_back(msgQDescriptor(m_wakeQueue));
        const auto due = m_scheduler.nextDue();
        if (!waitAnyReadable(awaited, due ? Deadline::at(*due) : WAIT_FOREVER))
            break;
        // Empties the queue, since its descriptor would otherwise stay readable and the loop would
        // spin. NO_WAIT is needed because a socket or a timer may have ended the wait instead.
        std::any woken;
        msgQReceive(m_wakeQueue, woken, NO_WAIT);
    }
    m_scheduler.runDueSteps();  // sends the last deletes
    return 0;
}

// Ignores a full queue: the thread is about to wake up anyway.
void IkeTask::wake() const {
    msgQSend(m_wakeQueue, std::any(), NO_WAIT, MSG_PRI_NORMAL);
}

void IkeTask::publish() {
    // Fetched before locking, so that readers of the status wait only for the move.
    IkeStatus status = m_engine.status();
    const std::lock_guard lock(m_statusMutex);
    m_status = std::move(status);
}

void IkeTask::PublishingListener::phase1Ended(const Phase1Outcome& outcome) {
    // publish() has released the mutex when the listener is called, so the listener may call
    // status().
    m_task.publish();
    m_listener.phase1Ended(outcome);
}
void IkeTask::PublishingListener::credentialsRequested(const XauthRequest& request) {
    m_task.publish();
    m_listener.credentialsRequested(request);
}
void IkeTask::PublishingListener::configurationReceived(const std::optional<IkeCfgRecord>& record) {
    m_task.publish();
    m_listener.configurationReceived(record);
}
void IkeTask::PublishingListener::phase2Ended(const IpsecSelector& selector, bool installed) {
    m_task.publish();
    m_listener.phase2Ended(selector, installed);
}
