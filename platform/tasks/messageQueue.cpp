#include <algorithm>
#include <cassert>
#include <cstring>
#include <vector>

#include "platform/tasks/task.h"
#include "platform/tasks/taskLib.h"

namespace {

class MessageQueue {
public:
    MessageQueue(size_t maxMessages, size_t maxLength)
        : m_maxLength(maxLength), m_lengths(maxMessages), m_bytes(maxMessages * maxLength) {}

    int send(const void* message, size_t length, int ticks, bool urgent) {
        assert(length <= m_maxLength && "the message does not fit the queue and would be cut");
        const Deadline deadline = Deadline::afterTicks(ticks);
        StoppableWait wait(m_mutex, m_room);
        std::unique_lock lock(m_mutex);
        if (!wait.until(deadline, [this] { return m_closed || m_count < m_lengths.size(); }))
            return failWait();
        if (m_closed)
            return failWith(S_objLib_OBJ_ID_ERROR);
        put(message, std::min(length, m_maxLength), urgent);
        lock.unlock();  // or the receiver would wake only to wait for it
        m_arrived.notifyAll();
        return 0;
    }

    int receive(void* buffer, size_t capacity, int ticks) {
        const Deadline deadline = Deadline::afterTicks(ticks);
        StoppableWait wait(m_mutex, m_arrived);
        std::unique_lock lock(m_mutex);
        // What is sent after a task was asked to end is not for it, though it may not have woken yet.
        if (!wait.until(deadline, [this] { return !taskStopRequested() && (m_closed || m_count > 0); }))
            return failWait();
        if (m_closed)
            return failWith(S_objLib_OBJ_ID_ERROR);
        const size_t length = takeFirst(buffer, capacity);
        lock.unlock();
        m_room.notifyAll();
        return static_cast<int>(length);
    }

    int count() const {
        std::lock_guard lock(m_mutex);
        return static_cast<int>(m_count);
    }

    void close() {
        std::lock_guard lock(m_mutex);
        m_closed = true;
        m_arrived.notifyAll();
        m_room.notifyAll();
    }

private:
    void put(const void* message, size_t length, bool urgent) {
        if (urgent)
            m_first = (m_first + m_lengths.size() - 1) % m_lengths.size();
        const size_t place = urgent ? m_first : (m_first + m_count) % m_lengths.size();
        m_lengths[place] = length;
        if (length > 0)
            std::memcpy(&m_bytes[place * m_maxLength], message, length);
        ++m_count;
    }

    size_t takeFirst(void* buffer, size_t capacity) {
        const size_t length = std::min(m_lengths[m_first], capacity);
        if (length > 0)
            std::memcpy(buffer, &m_bytes[m_first * m_maxLength], length);
        m_first = (m_first + 1) % m_lengths.size();
        --m_count;
        return length;
    }

    mutable Mutex m_mutex;
    Condition m_arrived;
    Condition m_room;
    const size_t m_maxLength;
    std::vector<size_t> m_lengths;  // a ring of places
    std::vector<std::byte> m_bytes;
    size_t m_first = 0;
    size_t m_count = 0;
    bool m_closed = false;
};

HandleTable<MessageQueue>& queueTable() {
    static auto& table = *new HandleTable<MessageQueue>(HandleKind::queue);  // outlives every task
    return table;
}

}  // namespace

int msgQCreate(int maxMessages, int maxLength, int) {
    if (maxMessages <= 0 || maxLength < 0)
        return noHandle(S_objLib_OBJ_UNAVAILABLE);
    const int id = queueTable().insert(std::make_shared<MessageQueue>(maxMessages, maxLength));
    return id < 0 ? noHandle(S_memLib_NOT_ENOUGH_MEMORY) : id;
}

int msgQSend(int id, const void* message, size_t length, int ticks, int priority) {
    const auto queue = queueTable().find(id);
    return queue ? queue->send(message, length, ticks, priority == MSG_PRI_URGENT) : failWith(S_objLib_OBJ_ID_ERROR);
}

int msgQReceive(int id, void* buffer, size_t capacity, int ticks) {
    const auto queue = queueTable().find(id);
    return queue ? queue->receive(buffer, capacity, ticks) : failWith(S_objLib_OBJ_ID_ERROR);
}

int msgQNumMsgs(int id) {
    const auto queue = queueTable().find(id);
    return queue ? queue->count() : failWith(S_objLib_OBJ_ID_ERROR);
}

int msgQDelete(int id) {
    const auto queue = queueTable().remove(id);
    if (!queue)
        return failWith(S_objLib_OBJ_ID_ERROR);
    queue->close();
    return 0;
}
