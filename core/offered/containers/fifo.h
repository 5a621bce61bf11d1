// A FIFO queue in a ring buffer. When it is full, it grows or rejects new items.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "core/offered/locks/syncLock.h"

// Item() means "no item", so do not push 0 or nullptr.
template <typename Item>
class CFifo {
public:
    // If `growable`, a full queue grows by `capacity`, which must then not be 0.
    CFifo(int capacity, bool growable)
        : m_slots(capacity > 0 ? capacity : 0), m_step(m_slots.size()), m_growable(growable) {}

    int push(const Item& item) {  // returns the slot of the item, or -1 if the queue is full
        if (m_count == m_slots.size() && !grow())
            return -1;
        const size_t slot = (m_first + m_count++) % m_slots.size();
        m_slots[slot] = item;
        return static_cast<int>(slot);
    }
    Item pop() {
        if (m_count == 0)
            return Item();
        const Item item = std::exchange(m_slots[m_first], Item());
        m_first = --m_count == 0 ? 0 : (m_first + 1) % m_slots.size();
        return item;
    }
    Item peek() const { return m_count ? m_slots[m_first] : Item(); }  // does not remove the item
    // Returns the item in that slot. Items may move to other slots when the queue grows.
    Item at(int slot) const { return slot >= 0 && slot < capacity() ? m_slots[slot] : Item(); }
    int capacity() const { return static_cast<int>(m_slots.size()); }
    int count() const { return static_cast<int>(m_count); }
    void clear() {
        std::fill(m_slots.begin(), m_slots.end(), Item());
        m_first = m_count = 0;
    }

private:
    bool grow() {
        if (!m_growable || m_slots.empty())
            return false;
        std::rotate(m_slots.begin(), m_slots.begin() + m_first, m_slots.end());
        m_first = 0;
        m_slots.resize(m_slots.size() + m_step);
        return true;
    }

    std::vector<Item> m_slots;
    size_t m_step;
    size_t m_first = 0;
    size_t m_count = 0;
    bool m_growable;
};

// A thread-safe CFifo.
template <typename Item>
class CMutexFifo {
public:
    CMutexFifo(int capacity, bool growable) : m_fifo(capacity, growable) {}
    int push(const Item& item) {
        return locked([&] { return m_fifo.push(item); });
    }
    Item pop() {
        return locked([&] { return m_fifo.pop(); });
    }
    Item peek() const {
        return locked([&] { return m_fifo.peek(); });
    }
    Item at(int slot) const {
        return locked([&] { return m_fifo.at(slot); });
    }
    int capacity() const {
        return locked([&] { return m_fifo.capacity(); });
    }
    int count() const {
        return locked([&] { return m_fifo.count(); });
    }
    void clear() {
        locked([&] { m_fifo.clear(); });
    }

private:
    auto locked(auto operation) const {
        CSyncLockGuard guard(m_lock);
        return operation();
    }

    CFifo<Item> m_fifo;
    mutable CSyncLock m_lock;
};
