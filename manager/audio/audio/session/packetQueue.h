// Hands the packets of one direction from the DSP's task to the one that works on them. Nothing is allocated.
#pragma once

#include "manager/audio/audio/session/packetSlot.h"
#include "platform/tasks/mutex.h"

class PacketQueue {
public:
    PacketQueue();
    ~PacketQueue();
    PacketQueue(const PacketQueue&) = delete;
    PacketQueue& operator=(const PacketQueue&) = delete;

    void put(OctetView packet);  // never waits: one that is too long, or finds no slot, is dropped
    // False at the deadline, once it is closed, and when the task is asked to end.
    bool take(AudioPacketSlot& packet, Deadline deadline);
    void close();
    bool isClosed() const { return m_closed; }

private:
    const int m_wakeUp;
    Mutex m_mutex;
    std::array<AudioPacketSlot, 4> m_slots;
    size_t m_put = 0, m_taken = 0;
    std::atomic<bool> m_closed{false};
};
