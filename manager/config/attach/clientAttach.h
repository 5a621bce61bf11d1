// For a phone that owns its network interface: selects the VLAN, and gets the addresses there from the settings or from
// the servers of the network. This is done by the task "tDhcp".
#pragma once

#include <atomic>

#include "core/threads/backgroundTask.h"
#include "manager/config/attach/netAttach.h"
#include "manager/config/dhcp/sharedLease.h"

class ClientAttach : public INetAttach {
public:
    ~ClientAttach() override { m_task.stop(); }

    // Starts the task. Does nothing if it is already running. Returns false if the task or the interface cannot be
    // started.
    bool acquire(Listener listener) override;
    void release(IpMode versions) override;  // also stops the task if no IP version is left
    std::optional<NetLease> lease() const override { return m_lease.get(); }

private:
    class Client;  // runs in the task

    static constexpr int PRIORITY = 100;
    BackgroundTask m_task{"tDhcp", PRIORITY};
    // IP versions, as a bit mask of IpMode: those that the task should have addresses for, and those that it has or is
    // requesting addresses for.
    std::atomic<int> m_wantedVersions{0};
    std::atomic<int> m_heldVersions{0};
    SharedLease<NetLease> m_lease;
};
