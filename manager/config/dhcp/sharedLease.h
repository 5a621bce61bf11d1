// Holds a lease that one task changes and others read. Any task may call.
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
    uint32_t secondsUntil(std::chrono::seconds LeaseTimes::*time) const {  // from now; 0: passed, or no lease
        const LeaseTimes times = orEmpty().times;
        return times.secondsUntil(times.*time);
    }

private:
    mutable Mutex m_mutex;
    std::optional<Lease> m_lease;
};
