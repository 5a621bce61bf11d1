// A lease that one task sets and any other asks about.
#pragma once

#include <mutex>
#include <optional>

#include "platform/mutex.h"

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

private:
    mutable Mutex m_mutex;
    std::optional<Lease> m_lease;
};
