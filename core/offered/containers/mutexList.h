// A CList that several tasks can use. list.h explains its functions. Here they take and release a lock by themselves,
// but an iteration keeps it:
//
// first() takes the lock and endIteration() releases it. So each first() needs an endIteration() in the same task, even
// when it has returned null. findFirst() takes the lock, too, but the lock is released when findFirst() or findNext()
// returns null: call endIteration() only if you stop before.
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
