/*
 * Keeps packets in a ring of slots under a mutex, while a binary semaphore wakes the task that
 * waits in take().
 */
#include "manager/audio/audio/session/packetQueue.h"

#include <mutex>

#include "platform/tasks/taskLib.h"

PacketQueue::PacketQueue() : m_wakeUp(semBCreate(SEM_Q_FIFO, SEM_EMPTY)) {}

PacketQueue::~PacketQueue() {
    semDelete(m_wakeUp);
}

void PacketQueue::put(OctetView packet) {
    {
        const std::lock_guard lock(m_mutex);
        // Both counters only grow: with 4 slots, 6 put and 2 taken means full.
        if (m_put - m_taken == m_slots.size() || !m_slots[m_put % m_slots.size()].assign(packet))
            return;
        ++m_put;
    }
    semGive(m_wakeUp);
}

bool PacketQueue::take(AudioPacketSlot& packet, Deadline deadline) {
    if (deadline.passed())
        return false;
    // The slots are checked before each wait, because two puts may leave only one signal.
    do {
        const std::lock_guard lock(m_mutex);
        if (m_closed)
            return false;
        if (m_taken != m_put)
            return packet.assign(m_slots[m_taken++ % m_slots.size()].view());
    } while (semTake(m_wakeUp, deadline) == 0);
    return false;
}

void PacketQueue::close() {
    m_closed = true;
    // Wakes a waiting take(), which then sees m_closed.
    semGive(m_wakeUp);
}
