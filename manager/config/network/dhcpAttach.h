// An address from the network's servers, in the VLAN that the phone belongs to.
#pragma once

#include <atomic>

#include "manager/config/INetAttach.h"
#include "manager/config/dhcp/dhcpClient.h"
#include "platform/mutex.h"

class DhcpAttach : public INetAttach {
public:
    ~DhcpAttach() override { release(); }

    bool acquire(Listener listener) override;
    void release() override;
    std::optional<NetLease> lease() const override;

private:
    using Clock = std::chrono::steady_clock;

    // --- Only for the task of the attachment ---
    int run();
    void begin(int vlan);
    void startClient();
    void endClient();
    void waitForClient();
    void take(DhcpEvent event);
    void useAddress(const NetLease& lease);
    void watchVlan();
    void watchLink();
    void watchIPv6();
    void setLease(std::optional<NetLease> lease);

    Listener m_listener;
    int m_task = 0;
    mutable Mutex m_mutex;
    std::optional<NetLease> m_lease;  // guarded by the mutex

    std::optional<DhcpClient> m_client;
    int m_wantedVlan = 0;
    Clock::time_point m_vlanTestEnds = Clock::time_point::max();
    bool m_linkWasUp = true;
    Clock::time_point m_renewalEnds = Clock::time_point::max();
    std::string m_ipv6Address;
};
