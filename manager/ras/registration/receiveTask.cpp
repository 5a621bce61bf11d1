#include "manager/ras/registration/receiveTask.h"

#include <array>
#include <mutex>

#include "core/log/eventLog.h"
#include "core/messages/taskMessage.h"
#include "manager/ras/dependencies/phoneDependencies.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

namespace {
constexpr int PRIORITY = 104;
constexpr size_t MAX_MESSAGE_LENGTH = 4096;
constexpr auto STOP_TIMEOUT = 4s;
}  // namespace

ReceiveTask& ReceiveTask::instance() {
    static NeverDestroyed<ReceiveTask> task;
    return *task;
}

ReceiveTask::ReceiveTask()
    : m_wakeQueue(msgQCreate(1)),
      m_scheduler(Scheduler::Clock::now, [this] { wake(); }),
      m_socket([this] { wake(); }),
      m_endpoint({m_socket, phoneSignallingLink(), phoneLoginDialogue(), phoneApplications()}, m_scheduler) {}

// If the queue is full, the message in it already wakes the task.
void ReceiveTask::wake() const {
    msgQSend(m_wakeQueue, std::any(), NO_WAIT, MSG_PRI_NORMAL);
}

void ReceiveTask::start() {
    if (m_task != 0)
        return;
    const int task = taskSpawn("tReceive", PRIORITY, 0, 0, [this] { return tReceive(); });
    if (task > 0)
        m_task = task;
    else
        logFailure("RASmain: could not spawn tReceive task");
}

void ReceiveTask::stop() {
    if (const int task = m_task.exchange(0); task != 0 && taskDelete(task) == 0 && taskJoin(task, STOP_TIMEOUT) != 0)
        logWarning("RASstopreceive: tReceive could not be stopped");
    const std::lock_guard lock(m_endpoint.libUserServices);
    m_endpoint.stopRegistering();
    m_scheduler.cancelAll();
    m_socket.Close();
}

int ReceiveTask::tReceive() {
    std::array<uint8_t, MAX_MESSAGE_LENGTH> buffer;
    for (;;) {
        std::unique_lock lock(m_endpoint.libUserServices);
        if (const auto received = m_socket.Receive(buffer))
            m_endpoint.onDatagram(received->sender, received->port, received->octets);
        m_scheduler.runDueSteps();
        const CRASSocket::SharedDescriptor socket = m_socket.descriptor();
        const auto due = m_scheduler.nextDue();
        lock.unlock();

        if (!waitAnyReadable({socket ? socket->get() : -1, msgQDescriptor(m_wakeQueue)},
                             due ? Deadline::at(*due) : Deadline::never()))
            return 0;
        std::any woken;
        msgQReceive(m_wakeQueue, woken, NO_WAIT);
    }
}
