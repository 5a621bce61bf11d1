// A queue for several tasks. A reader can wait for an item; the reader that has waited longest gets the next one.
#pragma once

#include <list>
#include <memory>

#include "core/offered/containers/fifo.h"
#include "core/offered/locks/waitEvent.h"

template <typename Item>
class CBlockingQueue {
public:
    CBlockingQueue() : m_items(128, true) {}                             // grows as needed
    explicit CBlockingQueue(int capacity) : m_items(capacity, false) {}  // refuses an item when it is full
    ~CBlockingQueue() {                                                  // deletes the items that are left
        cancel();
        while (pop(false)) {
        }
    }

    int push(std::unique_ptr<Item>&& item) {  // 0: done. -1: the queue is full, and the caller keeps the item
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

    // Takes the first item. `wait`: waits for one if the queue is empty. Null: the queue is empty, cancel() has ended
    // the wait, or the calling task must end.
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
        m_waiting.remove(reader);  // if its task has been asked to end
        return std::move(reader->item);
    }

    void cancel() {  // ends the waits of all readers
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
