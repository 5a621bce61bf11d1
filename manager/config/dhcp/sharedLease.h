// A lease that one task changes and others read.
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

    Lease getOrEmpty() const { return get().value_or(Lease{}); }
    // Returns the seconds left until a time of the lease, such as &LeaseTimes::renew; 0 if the time has passed or there
    // is no lease.
    uint32_t secondsUntil(std::chrono::seconds LeaseTimes::*time) const {
        const LeaseTimes times = getOrEmpty().times;
        return times.secondsUntil(times.*time);
    }

private:
    mutable Mutex m_mutex;
    std::optional<Lease> m_lease;
};
