#include <sys/eventfd.h>

#include <utility>
#include <vector>

#include "platform/files/descriptor.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/task.h"
#include "platform/tasks/taskLib.h"
#include "platform/tasks/threadSanitizer.h"

namespace {

class MessageQueue {
public:
    explicit MessageQueue(size_t maxMessages) : m_ring(maxMessages) {}

    int send(std::any& message, const Deadline& deadline, bool urgent) {
        StoppableWait wait(m_mutex, m_room);
        std::unique_lock lock(m_mutex);
        if (!wait.until(deadline, [this] { return m_closed || m_count < m_ring.size(); }))
            return failWait();
        if (m_closed)
            return failWith(S_objLib_OBJ_ID_ERROR);
        put(message, urgent);
        lock.unlock();  // otherwise the receiver would wake only to wait for the lock
        m_arrived.notifyAll();
        return 0;
    }

    int receive(std::any& message, const Deadline& deadline) {
        StoppableWait wait(m_mutex, m_arrived);
        std::unique_lock lock(m_mutex);
        // A task that has been told to stop may still be waiting here. It must not get the message.
        if (!wait.until(deadline, [this] { return !taskStopRequested() && (m_closed || m_count > 0); }))
            return failWait();
        if (m_closed)
            return failWith(S_objLib_OBJ_ID_ERROR);
        std::any first = takeFirst();
        lock.unlock();
        m_room.notifyAll();
        message = std::move(first);
        return 0;
    }

    int count() const {
        std::lock_guard lock(m_mutex);
        return static_cast<int>(m_count);
    }

    int descriptor() {
        std::lock_guard lock(m_mutex);
        if (!m_event)
            m_event = Descriptor(eventfd(m_count > 0, EFD_CLOEXEC | EFD_NONBLOCK));
        return m_event.get();
    }

    void close() {
        std::lock_guard lock(m_mutex);
        m_closed = true;
        setReadable(true);
        m_arrived.notifyAll();
        m_room.notifyAll();
    }

private:
    void setReadable(bool readable) {
        eventfd_t count = 1;
        if (m_event && readable)
            eventfd_write(m_event.get(), count);
        else if (m_event)
            eventfd_read(m_event.get(), &count);
    }

    void put(std::any& message, bool urgent) {
        if (urgent)
            m_first = (m_first + m_ring.size() - 1) % m_ring.size();
        std::any& slot = m_ring[urgent ? m_first : (m_first + m_count) % m_ring.size()];
        slot = std::move(message);
        HiddenFromThreadSanitizer::happensBefore(&slot);
        if (++m_count == 1)
            setReadable(true);
    }

    std::any takeFirst() {
        HiddenFromThreadSanitizer::happensAfter(&m_ring[m_first]);
        std::any message = std::exchange(m_ring[m_first], {});
        m_first = (m_first + 1) % m_ring.size();
        if (--m_count == 0)
            setReadable(false);
        return message;
    }

    mutable Mutex m_mutex;
    Condition m_arrived;
    Condition m_room;
    std::vector<std::any> m_ring;
    size_t m_first = 0;
    size_t m_count = 0;
    bool m_closed = false;
    Descriptor m_event;  // created by the first call of msgQDescriptor
};

HandleTable<MessageQueue>& queueTable() {
    // Never destroyed: tasks still run at exit.
    static NeverDestroyed<HandleTable<MessageQueue>> table(HandleKind::queue);
    return *table;
}

}  // namespace

int msgQCreate(int maxMessages) {
    const HiddenFromThreadSanitizer hidden;
    if (maxMessages <= 0)
        return noHandle(S_objLib_OBJ_UNAVAILABLE);
    const int id = queueTable().insert(std::make_shared<MessageQueue>(maxMessages));
    return id < 0 ? noHandle(S_memLib_NOT_ENOUGH_MEMORY) : id;
}

int msgQSend(int id, std::any message, Deadline deadline, int priority) {
    const HiddenFromThreadSanitizer hidden;
    const auto queue = queueTable().find(id);
    return queue ? queue->send(message, deadline, priority == MSG_PRI_URGENT) : failWith(S_objLib_OBJ_ID_ERROR);
}

int msgQReceive(int id, std::any& message, Deadline deadline) {
    const HiddenFromThreadSanitizer hidden;
    const auto queue = queueTable().find(id);
    return queue ? queue->receive(message, deadline) : failWith(S_objLib_OBJ_ID_ERROR);
}

int msgQNumMsgs(int id) {
    const HiddenFromThreadSanitizer hidden;
    const auto queue = queueTable().find(id);
    return queue ? queue->count() : failWith(S_objLib_OBJ_ID_ERROR);
}

int msgQDescriptor(int id) {
    const HiddenFromThreadSanitizer hidden;
    const auto queue = queueTable().find(id);
    return queue ? queue->descriptor() : failWith(S_objLib_OBJ_ID_ERROR);
}

int msgQDelete(int id) {
    const HiddenFromThreadSanitizer hidden;
    const auto queue = queueTable().remove(id);
    if (!queue)
        return failWith(S_objLib_OBJ_ID_ERROR);
    queue->close();
    return 0;
}
