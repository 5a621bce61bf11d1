/*
 * Builds a lease from what the machine's interface already has, reports it to the listener and
 * keeps it until release(). The listener is called with the lock held; the mutex is recursive, so
 * the listener may call lease() from the same task.
 */
#include "manager/config/attach/adoptAttach.h"

#include <sys/socket.h>

#include <algorithm>
#include <mutex>

#include "core/net/ipv6Address.h"
#include "manager/config/attach/ipv6Source.h"
#include "platform/network/interface.h"
#include "platform/network/routes.h"
#include "platform/octets/octetReader.h"
#include "platform/simulator/simulatorNetwork.h"

namespace {

uint32_t ipv4Number(const std::array<uint8_t, 16>& bytes) {
    return OctetReader(bytes).u32();
}

NetLease currentAddresses(const std::string& interface) {
    NetLease lease;
    const std::vector<InterfaceAddress> addresses = interfaceAddresses(interface);
    // Takes the first IPv4 address of the interface. This assignment replaces the whole lease, so
    // it must come before the other fields are filled in.
    if (const auto own = std::ranges::find(addresses, AF_INET, &InterfaceAddress::family); own != addresses.end())
        lease = {.address = ipv4Number(own->address), .netmask = ipv4Number(own->netmask)};
    // A simulator address replaces only the address; the netmask stays that of the interface.
    if (const auto own = simulatorAddress())
        lease.address = parseIPv4(own->text()).value_or(0);
    lease.siteOption = simulatorSiteOption();
    for (const uint32_t router : defaultRouters(interface))
        lease.routers.push_back(ipv4Text(router));
    if (stackConfiguredTo != IP_MODE_IPV4)
        addIPv6Addresses(interface, "", "", lease);
    // A phone that uses only the loopback interface cannot reach the machine's name servers.
    if (interface != "lo")
        lease.nameServers = machineNameServers();
    return lease;
}

}  // namespace

bool AdoptAttach::acquire(Listener listener) {
    std::lock_guard lock(m_mutex);
    if (m_lease)
        return true;
    const NetLease current = currentAddresses(networkInterfaceName());
    if (!current.hasAddress())
        return false;
    m_listener = std::move(listener);
    // The lease is stored only after this call, so lease() still returns none inside the listener.
    m_listener(NetEvent::Leased, current);
    m_lease = current;
    return true;
}

void AdoptAttach::release(IpMode) {
    std::lock_guard lock(m_mutex);
    if (!m_lease)
        return;
    // Cleared before the listener is told, so lease() already returns none there.
    m_lease.reset();
    m_listener(NetEvent::Lost, {});
}

std::optional<NetLease> AdoptAttach::lease() const {
    std::lock_guard lock(m_mutex);
    return m_lease;
}
