// Sends the gateway an octet now and then while nothing else is sent, so that the NAT in between does not forget the
// phone's port (RFC 3948).
#pragma once

#include "core/timers/scheduler.h"
#include "manager/vpn/ike/engine/ikeTransport.h"

class NatKeepAlive {
public:
    // `sinceIke` tells how long ago IKE sent a message on this path. None: no phase 1 uses the path.
    using IdleTime = std::function<std::optional<Scheduler::Clock::duration>(const IkePath& path)>;
    NatKeepAlive(Scheduler& scheduler, IkeTransport& transport, IpsecSas& sas, IdleTime sinceIke);

    // Stops by itself, at the latest some minutes after the last phase 1 and the last SA have gone. While it runs for
    // this gateway, another call changes neither path nor interval; a call for another gateway replaces both. An
    // interval of less than 10 s counts as 20 s.
    void start(const IkePath& path, std::chrono::seconds interval);
    void stop() { m_timer.cancel(); }

private:
    void check();
    std::optional<std::chrono::seconds> updateIdleTime();  // none: the path is no longer needed

    IkeTransport& m_transport;
    IpsecSas& m_sas;
    const IdleTime m_sinceIke;
    Scheduler::Timer m_timer;
    IkePath m_path;
    std::chrono::seconds m_interval{0};
    std::optional<std::chrono::seconds> m_grace;  // how much longer it runs without a phase 1; none: no limit yet
};
