// A thread-safe queue on which readers can block. The reader that has waited longest gets the next item.
#pragma once

#include <list>
#include <memory>

#include "core/offered/containers/fifo.h"
#include "core/offered/locks/waitEvent.h"

template <typename Item>
class CBlockingQueue {
public:
    CBlockingQueue() : m_items(128, true) {}                             // grows as needed
    explicit CBlockingQueue(int capacity) : m_items(capacity, false) {}  // push() fails when it is full
    ~CBlockingQueue() {                                                  // deletes the remaining items
        cancel();
        while (pop(false)) {
        }
    }

    int push(std::unique_ptr<Item>&& item) {  // returns -1, and leaves the item to the caller, if the queue is full
        CSyncLockGuard guard(m_lock);
        if (!m_waiting.empty()) {
            wakeFirst(std::move(item));
            return 0;
        }
        if (m_items.push(item.get()) < 0)
            return -1;
        item.release();
        return 0;
    }

    // Removes and returns the first item. If the queue is empty, blocks until there is one, or returns nullptr if
    // `wait` is false. Also returns nullptr after cancel(), or if the calling task has been told to stop.
    std::unique_ptr<Item> pop(bool wait) {
        const auto reader = std::make_shared<Reader>();
        {
            CSyncLockGuard guard(m_lock);
            std::unique_ptr<Item> item(m_items.pop());
            if (item || !wait)
                return item;
            m_waiting.push_back(reader);
        }
        reader->wait(0);
        CSyncLockGuard guard(m_lock);
        m_waiting.remove(reader);  // in case its task has been told to stop
        return std::move(reader->item);
    }

    void cancel() {  // wakes all blocked readers
        CSyncLockGuard guard(m_lock);
        while (!m_waiting.empty())
            wakeFirst(nullptr);
    }

private:
    struct Reader : CWaitEvent {
        std::unique_ptr<Item> item;
    };

    void wakeFirst(std::unique_ptr<Item> item) {
        const std::shared_ptr<Reader> reader = m_waiting.front();
        m_waiting.pop_front();
        reader->item = std::move(item);
        reader->signal();
    }

    CSyncLock m_lock;
    CFifo<Item*> m_items;
    std::list<std::shared_ptr<Reader>> m_waiting;
};
