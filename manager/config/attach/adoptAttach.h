// The addresses that the machine already has, for a phone that is a guest there: nothing of the machine changes.
#pragma once

#include "manager/config/attach/netAttach.h"
#include "platform/tasks/mutex.h"

class AdoptAttach : public INetAttach {
public:
    bool acquire(Listener listener) override;
    void release(IpMode versions) override;  // only forgets them, whichever are meant
    std::optional<NetLease> lease() const override;

private:
    mutable RecursiveMutex m_mutex;
    Listener m_listener;
    std::optional<NetLease> m_lease;
};
