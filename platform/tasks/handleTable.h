// A thread-safe table of objects with 32-bit ids, which are always positive. The id of a removed object is invalid,
// even after a new object has reused its slot.
//
// An id consists of two bits for the kind of object, 13 for a generation, and 16 for the slot. Each new object in a
// slot has the next generation, so an id is reused only after 8190 other objects in its slot.
#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <vector>

#include "platform/tasks/mutex.h"
#include "platform/tasks/threadSanitizer.h"

enum class HandleKind : int { task, semaphore, queue, timer };

template <typename Object>
class HandleTable {
public:
    explicit HandleTable(HandleKind kind) : m_kind(static_cast<int>(kind) << KIND_SHIFT) {}

    // Returns the id, or -1 if the table is full.
    int insert(std::shared_ptr<Object> object) {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        uint32_t index;
        // Freed slots are reused in FIFO order, so that ids recur as late as possible.
        if (m_free.size() > MIN_FREE_SLOTS || (m_slots.size() == INDEX_MASK + 1 && !m_free.empty())) {
            index = m_free.front();
            m_free.pop_front();
        } else if (m_slots.size() <= INDEX_MASK) {
            index = m_slots.size();
            m_slots.emplace_back();
        } else {
            return -1;
        }
        m_slots[index].object = std::move(object);
        return idOf(index);
    }

    // Returns nullptr if the id is invalid.
    std::shared_ptr<Object> find(int id) const {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        if (isCurrent(id))
            return m_slots[id & INDEX_MASK].object;
        hidden.happensAfter(this);  // everything that a removed task did happens before this
        return nullptr;
    }

    // Returns the removed object, or nullptr if the id is invalid.
    std::shared_ptr<Object> remove(int id) {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        if (!isCurrent(id))
            return nullptr;
        hidden.happensBefore(this);
        Slot& slot = m_slots[id & INDEX_MASK];
        slot.generation = slot.generation == GENERATION_MASK ? 1 : slot.generation + 1;
        m_free.push_back(id & INDEX_MASK);
        return std::move(slot.object);
    }

    // Returns false if no object has ever had this id.
    bool mayHaveBeenIssued(int id) const {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        return id > 0 && (id & KIND_MASK) == m_kind && (id & INDEX_MASK) < m_slots.size() &&
               (id >> GENERATION_SHIFT & GENERATION_MASK) != 0;
    }

    // Returns the id of the first object that matches, or -1 if there is none.
    template <typename Matches>
    int idOfFirst(Matches matches) const {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        for (uint32_t index = 0; index < m_slots.size(); ++index)
            if (m_slots[index].object && matches(*m_slots[index].object))
                return idOf(index);
        return -1;
    }

private:
    static constexpr int KIND_SHIFT = 29;
    static constexpr int KIND_MASK = 3 << KIND_SHIFT;
    static constexpr int GENERATION_SHIFT = 16;
    static constexpr uint32_t GENERATION_MASK = 0x1fff;
    static constexpr uint32_t INDEX_MASK = 0xffff;
    static constexpr size_t MIN_FREE_SLOTS = 64;  // a slot is reused only while more than this are free

    struct Slot {
        std::shared_ptr<Object> object;
        uint32_t generation = 1;
    };

    int idOf(uint32_t index) const {
        return m_kind | static_cast<int>(m_slots[index].generation << GENERATION_SHIFT | index);
    }
    bool isCurrent(int id) const {
        const uint32_t index = id & INDEX_MASK;
        return id > 0 && index < m_slots.size() && m_slots[index].object && idOf(index) == id;
    }

    const int m_kind;
    mutable Mutex m_mutex;
    std::vector<Slot> m_slots;
    std::deque<uint32_t> m_free;
};
