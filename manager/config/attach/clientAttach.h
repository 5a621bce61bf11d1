// The addresses of a phone that owns its network interface: from its settings or from the network's servers, in the
// VLAN that it belongs to.
#pragma once

#include <atomic>

#include "core/threads/backgroundTask.h"
#include "manager/config/attach/netAttach.h"
#include "manager/config/dhcp/sharedLease.h"

class ClientAttach : public INetAttach {
public:
    ~ClientAttach() override { m_task.stop(); }

    bool acquire(Listener listener) override;
    void release(IpMode versions) override;
    std::optional<NetLease> lease() const override { return m_lease.get(); }

private:
    class Client;  // what the task does

    static constexpr int PRIORITY = 100;
    BackgroundTask m_task{"tDhcp", PRIORITY};
    std::atomic<int> m_wantedVersions{0};  // an IpMode has a bit for each version
    std::atomic<int> m_heldVersions{0};    // the task follows the wanted ones
    SharedLease<NetLease> m_lease;
};
