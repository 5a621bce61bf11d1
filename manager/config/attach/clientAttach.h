// For a phone that owns its network interface: finds its VLAN, and gets the addresses there from the settings or from
// the network's servers. The task "tDhcp" does the work.
#pragma once

#include <atomic>

#include "core/threads/backgroundTask.h"
#include "manager/config/attach/netAttach.h"
#include "manager/config/dhcp/sharedLease.h"

class ClientAttach : public INetAttach {
public:
    ~ClientAttach() override { m_task.stop(); }

    // Starts the task. While it runs, further calls change nothing. False: the task or the interface cannot be started.
    bool acquire(Listener listener) override;
    void release(IpMode versions) override;  // if no version of IP is left, also ends the task
    std::optional<NetLease> lease() const override { return m_lease.get(); }

private:
    class Client;  // the work of the task

    static constexpr int PRIORITY = 100;
    BackgroundTask m_task{"tDhcp", PRIORITY};
    // Versions of IP, a bit for each as in IpMode: those for which the task is to have addresses, and those for which
    // it has or seeks one now.
    std::atomic<int> m_wantedVersions{0};
    std::atomic<int> m_heldVersions{0};
    SharedLease<NetLease> m_lease;
};
