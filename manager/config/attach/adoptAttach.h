// For a phone on somebody's computer: it uses the addresses that the machine already has, and changes nothing there.
#pragma once

#include "manager/config/attach/netAttach.h"
#include "platform/tasks/mutex.h"

class AdoptAttach : public INetAttach {
public:
    // Calls the listener before it returns. Does nothing while there is a lease. False: the machine has no address.
    bool acquire(Listener listener) override;
    // Forgets the addresses of both versions of IP, whatever `versions` says. The machine keeps them.
    void release(IpMode versions) override;
    std::optional<NetLease> lease() const override;

private:
    mutable RecursiveMutex m_mutex;
    Listener m_listener;
    std::optional<NetLease> m_lease;
};
