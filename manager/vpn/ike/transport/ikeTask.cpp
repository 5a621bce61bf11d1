#include "manager/vpn/ike/transport/ikeTask.h"

#include <any>
#include <mutex>

#include "manager/vpn/log/vpnLog.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

namespace {
constexpr int PRIORITY = 100;
}

IkeTask::IkeTask(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeOwner& owner)
    : m_wakeQueue(msgQCreate(1)),
      m_agenda(Agenda::Clock::now, [this] { wake(); }),
      m_sockets(m_agenda, ports, localAddress),
      m_publishingOwner(*this, owner),
      m_engine(m_agenda, m_sockets, sas, m_publishingOwner, localAddress) {}

IkeTask::~IkeTask() {
    if (m_task > 0) {
        taskDelete(m_task);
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
    m_agenda.post([this, request = std::move(request)] { request(m_engine); });
}

IkeStatus IkeTask::status() const {
    const std::lock_guard lock(m_statusMutex);
    return m_status;
}

int IkeTask::run() {
    for (;;) {
        m_sockets.receive([this](const IkePath& path, OctetView message) { m_engine.received(path, message); });
        m_agenda.runWhatIsDue();
        publish();
        std::vector<int> awaited = m_sockets.descriptors();
        awaited.push_back(msgQDescriptor(m_wakeQueue));
        const auto due = m_agenda.nextDue();
        if (!waitAnyReadable(awaited, due ? Deadline::at(*due) : WAIT_FOREVER))
            break;
        std::any woken;
        msgQReceive(m_wakeQueue, woken, NO_WAIT);
    }
    m_agenda.runWhatIsDue();  // sends the last deletes
    return 0;
}

// If the queue is full, the thread is about to wake up anyway.
void IkeTask::wake() const {
    msgQSend(m_wakeQueue, std::any(), NO_WAIT, MSG_PRI_NORMAL);
}

void IkeTask::publish() {
    IkeStatus status = m_engine.status();
    const std::lock_guard lock(m_statusMutex);
    m_status = std::move(status);
}

void IkeTask::PublishingOwner::phase1Ended(const Phase1Outcome& outcome) {
    m_task.publish();
    m_owner.phase1Ended(outcome);
}
void IkeTask::PublishingOwner::credentialsWanted(const XauthRequest& request) {
    m_task.publish();
    m_owner.credentialsWanted(request);
}
void IkeTask::PublishingOwner::configurationArrived(const std::optional<IkeCfgRecord>& record) {
    m_task.publish();
    m_owner.configurationArrived(record);
}
void IkeTask::PublishingOwner::sasAgreed(const IpsecSelector& selector, bool installed) {
    m_task.publish();
    m_owner.sasAgreed(selector, installed);
}
