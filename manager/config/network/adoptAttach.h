// The address that the machine already has, for a phone that is a guest there: nothing of the machine changes.
#pragma once

#include "manager/config/INetAttach.h"
#include "platform/mutex.h"

class AdoptAttach : public INetAttach {
public:
    bool acquire(Listener listener) override;
    void release() override;
    std::optional<NetLease> lease() const override;

private:
    mutable Mutex m_mutex;
    std::optional<NetLease> m_lease;
};
