#include "manager/vpn/ike/engine/natKeepAlive.h"

#include <algorithm>

NatKeepAlive::NatKeepAlive(Scheduler& scheduler, IkeTransport& transport, IpsecSas& sas, IdleTime ikeIdleTime)
    : m_transport(transport), m_sas(sas), m_ikeIdleTime(std::move(ikeIdleTime)), m_timer(scheduler) {}

void NatKeepAlive::start(const IkePath& path, std::chrono::seconds interval) {
    constexpr std::chrono::seconds MIN_INTERVAL{10};
    constexpr std::chrono::seconds DEFAULT_INTERVAL{20};
    m_grace.reset();
    if (m_timer.isRunning() && m_path.gateway == path.gateway)
        return;
    m_path = path;
    m_interval = interval < MIN_INTERVAL ? DEFAULT_INTERVAL : interval;
    m_timer.start(m_interval, [this] { check(); });
}

void NatKeepAlive::check() {
    const auto idleTime = updateIdleTime();
    if (!idleTime)
        return;
    const bool isLast = m_grace == 0s;
    if (*idleTime >= m_interval) {
        const uint8_t octet = 0xFF;
        m_transport.send(m_path, {&octet, 1});
    }
    if (!isLast)
        m_timer.start(*idleTime < m_interval ? m_interval - *idleTime : m_interval, [this] { check(); });
}

std::optional<std::chrono::seconds> NatKeepAlive::updateIdleTime() {
    constexpr std::chrono::seconds GRACE{300};
    const std::chrono::seconds defaultIdleTime = m_interval + 5s;
    const auto ike = m_ikeIdleTime(m_path);
    const auto traffic = m_sas.lastTraffic(m_path.gateway);
    const auto trafficIdleTime = traffic ? traffic->sinceLastSent.value_or(defaultIdleTime) : defaultIdleTime;
    if (ike) {
        m_grace.reset();
        return std::min(std::chrono::floor<std::chrono::seconds>(*ike), trafficIdleTime);
    }
    if (!traffic)
        return std::nullopt;
    if (traffic->usablePairs == 0)
        m_grace = m_grace ? std::max(*m_grace - m_interval, 0s) : GRACE;
    return trafficIdleTime;
}
