// For a phone that runs as a guest on a PC: it uses the existing addresses of the machine, and changes nothing there.
#pragma once

#include "manager/config/attach/netAttach.h"
#include "platform/tasks/mutex.h"

class AdoptAttach : public INetAttach {
public:
    // Calls the listener before it returns. Does nothing if there is already a lease. Returns false if the machine has
    // no address.
    bool acquire(Listener listener) override;
    // Clears the IPv4 and IPv6 addresses, regardless of `versions`. The machine keeps them.
    void release(IpMode versions) override;
    std::optional<NetLease> lease() const override;

private:
    mutable RecursiveMutex m_mutex;
    Listener m_listener;
    std::optional<NetLease> m_lease;
};
