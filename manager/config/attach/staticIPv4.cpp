#include "manager/config/attach/staticIPv4.h"

#include "core/net/ipv6Address.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/data/setting.h"
#include "platform/network/addressProbe.h"
#include "platform/network/interface.h"

namespace {

// With a VPN, the address outside the tunnel is in other settings.
NetLease outsideLeaseOfSettings() {
    const uint32_t address = setting<eDATA_NVEXTIPADD>();
    NetLease lease{.address = address, .netmask = netmaskFor(address, setting<eDATA_NVEXTNETMASK>())};
    if (const uint32_t router = setting<eDATA_NVEXTGIPADD>())
        lease.routers.push_back(ipv4Text(router));
    if (const uint32_t nameServer = setting<eDATA_NVEXTDNSSRVR>())
        lease.nameServers.push_back(ipv4Text(nameServer));
    return lease;
}

NetLease leaseOfSettings() {
    if (setting<eDATA_NVVPNMODE>() != 0 && setting<eDATA_NVEXTIPADD>() != 0)
        return outsideLeaseOfSettings();
    const uint32_t address = setting<eDATA_NVIPADD>();
    NetLease lease{.address = address, .netmask = netmaskFor(address, setting<eDATA_NVNETMASK>())};
    if (const uint32_t router = setting<eDATA_NVGIPADD>())
        lease.routers.push_back(ipv4Text(router));
    return lease;
}

}  // namespace

bool StaticIPv4::isSetUp() {
    return leaseOfSettings().address != 0;
}

StaticIPv4::StaticIPv4() : m_settings(leaseOfSettings()) {}

StaticIPv4::~StaticIPv4() {
    clearIPv4Address();
}

void StaticIPv4::update() {
    constexpr auto PROBE_INTERVAL = std::chrono::seconds(10);
    if (!m_nextProbe.passed())
        return;
    m_isTaken = addressIsTaken(networkInterfaceName(), m_settings.address);
    if (m_isTaken)
        clearIPv4Address();
    m_inUse = !m_isTaken && useIPv4Address(m_settings);
    m_nextProbe = m_isTaken ? Deadline::in(PROBE_INTERVAL) : Deadline::never();
}

void StaticIPv4::addTo(NetLease& lease) const {
    if (m_inUse)
        lease = m_settings;
}
