// Holds a lease for several tasks: one changes it, and the others read it.
#pragma once

#include <mutex>
#include <optional>

#include "manager/config/dhcp/dhcpValues.h"
#include "platform/tasks/mutex.h"

template <typename Lease>
class SharedLease {
public:
    std::optional<Lease> get() const {
        std::lock_guard lock(m_mutex);
        return m_lease;
    }
    void set(std::optional<Lease> lease) {
        std::lock_guard lock(m_mutex);
        m_lease = std::move(lease);
    }

    Lease orEmpty() const { return get().value_or(Lease{}); }
    // How many seconds are left until a time of the lease, such as &LeaseTimes::renew. 0: the time has passed, or there
    // is no lease.
    uint32_t secondsUntil(std::chrono::seconds LeaseTimes::*time) const {
        const LeaseTimes times = orEmpty().times;
        return times.secondsUntil(times.*time);
    }

private:
    mutable Mutex m_mutex;
    std::optional<Lease> m_lease;
};
