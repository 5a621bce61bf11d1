// For a phone on somebody's computer: it uses the addresses that the machine already has, and changes nothing there.
#pragma once

#include "manager/config/attach/netAttach.h"
#include "platform/tasks/mutex.h"

class AdoptAttach : public INetAttach {
public:
    bool acquire(
        Listener listener) override;         // tells the listener before it returns; false: the machine has no address
    void release(IpMode versions) override;  // forgets the addresses of both versions; the machine keeps them
    std::optional<NetLease> lease() const override;

private:
    mutable RecursiveMutex m_mutex;
    Listener m_listener;
    std::optional<NetLease> m_lease;
};
