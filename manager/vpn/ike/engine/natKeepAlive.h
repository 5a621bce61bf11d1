// Keeps the way through a NAT open with an octet now and then, while nothing else goes to the gateway (RFC 3948).
#pragma once

#include "core/timers/agenda.h"
#include "manager/vpn/ike/engine/ikeTransport.h"

class NatKeepAlive {
public:
    // `sinceIke` tells how long ago IKE has sent the gateway something on that path. None: they have no phase 1.
    using Idle = std::function<std::optional<Agenda::Clock::duration>(const IkePath& path)>;
    NatKeepAlive(Agenda& agenda, IkeTransport& transport, IpsecSas& sas, Idle sinceIke);

    void start(const IkePath& path, std::chrono::seconds interval);  // while it runs, only its grace is renewed
    void stop() { m_timer.cancel(); }

private:
    void check();
    std::optional<std::chrono::seconds> idle();  // none: nobody needs the way any more

    IkeTransport& m_transport;
    IpsecSas& m_sas;
    const Idle m_sinceIke;
    Agenda::Timer m_timer;
    IkePath m_path;
    std::chrono::seconds m_interval{0};
    std::optional<std::chrono::seconds> m_grace;  // what is left without phase 1 and without SAs; none: no limit
};
