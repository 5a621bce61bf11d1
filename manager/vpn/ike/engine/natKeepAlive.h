// Sends NAT keep-alives (RFC 3948): one octet whenever nothing else has been sent for a while, so that the NAT keeps
// its mapping for the phone's port.
#pragma once

#include "core/timers/scheduler.h"
#include "manager/vpn/ike/engine/ikeTransport.h"

class NatKeepAlive {
public:
    // `ikeIdleTime` returns the time since the last IKE message on this path, or std::nullopt if no phase 1 SA uses it.
    using IdleTime = std::function<std::optional<Scheduler::Clock::duration>(const IkePath& path)>;
    NatKeepAlive(Scheduler& scheduler, IkeTransport& transport, IpsecSas& sas, IdleTime ikeIdleTime);

    // Stops automatically, at the latest some minutes after the last phase 1 SA and the last IPsec SA have ended. While
    // it is running, another start() changes path and interval only if the gateway is another one. An interval of less
    // than 10 s is treated as 20 s.
    void start(const IkePath& path, std::chrono::seconds interval);
    void stop() { m_timer.cancel(); }

private:
    void check();
    std::optional<std::chrono::seconds> updateIdleTime();  // returns std::nullopt if the path is no longer needed

    IkeTransport& m_transport;
    IpsecSas& m_sas;
    const IdleTime m_ikeIdleTime;
    Scheduler::Timer m_timer;
    IkePath m_path;
    std::chrono::seconds m_interval{0};
    std::optional<std::chrono::seconds> m_grace;  // the remaining time without SAs; std::nullopt if there is no limit
};
