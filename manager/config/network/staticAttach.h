// The address that somebody typed into the phone's settings.
#pragma once

#include <atomic>

#include "manager/config/INetAttach.h"

class StaticAttach : public INetAttach {
public:
    static bool isSetUp();  // whether the settings hold an address

    bool acquire(Listener listener) override;
    void release() override;
    std::optional<NetLease> lease() const override;

private:
    std::atomic<bool> m_inUse{false};
};
