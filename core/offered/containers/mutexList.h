// A thread-safe CList (list.h), which stays locked during an iteration:
//
// first() locks the list, and endIteration() unlocks it. So each first() requires an endIteration() in the same task,
// even if it has returned nullptr. findFirst() also locks the list, but findFirst() and findNext() unlock it when they
// return nullptr: call endIteration() only if you stop earlier.
#pragma once

#include "core/offered/containers/list.h"
#include "core/offered/locks/syncLock.h"

template <typename Item>
class CMutexList : public CList<Item> {
public:
    int insert(Item* item, int position) override {
        CSyncLockGuard guard(m_lock);
        return CList<Item>::insert(item, position);
    }
    Item* removeAt(int position) override {
        CSyncLockGuard guard(m_lock);
        return CList<Item>::removeAt(position);
    }
    int remove(const Item* item) override {
        CSyncLockGuard guard(m_lock);
        return CList<Item>::remove(item);
    }
    int count() const override {
        CSyncLockGuard guard(m_lock);
        return CList<Item>::count();
    }

    Item* first() override {
        m_lock.Lock();
        return CList<Item>::first();
    }
    void endIteration() override {
        CList<Item>::endIteration();
        m_lock.Unlock();
    }

private:
    mutable CSyncLock m_lock;
};
