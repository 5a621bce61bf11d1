/*
 * Reads the machine's first IPv4 address, its routers and its name servers, and presents them as
 * the phone's lease. acquire() takes this snapshot once and keeps it until release(), so later
 * changes on the machine are not noticed in between.
 */
#include "manager/config/network/adoptAttach.h"

#include <sys/socket.h>

#include <mutex>

#include "core/net/ipv6Address.h"
#include "platform/network/interface.h"
#include "platform/network/routes.h"

namespace {

// An IPv4 address fills the first four of the 16 bytes, highest first: 192, 0, 2, 1 becomes
// 0xC0000201.
uint32_t ipv4Number(const std::array<uint8_t, 16>& bytes) {
    return uint32_t{bytes[0]} << 24 | uint32_t{bytes[1]} << 16 | uint32_t{bytes[2]} << 8 | bytes[3];
}

std::optional<NetLease> presentAddress(const std::string& interface) {
    for (const InterfaceAddress& own : interfaceAddresses(interface)) {
        if (own.family != AF_INET)
            continue;
        NetLease lease{.address = ipv4Number(own.address), .netmask = ipv4Number(own.netmask)};
        for (const uint32_t router : defaultRouters(interface))
            lease.routers.push_back(ipv4Text(router));
        // The machine's name servers are none of a phone that stays on the loopback interface.
        if (!lease.routers.empty())
            lease.nameServers = machineNameServers();
        return lease;
    }
    return std::nullopt;
}

}  // namespace

bool AdoptAttach::acquire(Listener listener) {
    {
        // The lock ends before the listener is called, so that the listener can call lease(). A
        // repeated acquire() returns true without another event.
        std::lock_guard lock(m_mutex);
        if (m_lease)
            return true;
        m_lease = presentAddress(networkInterfaceName());
        if (!m_lease)
            return false;
    }
    listener(NetEvent::Leased);
    return true;
}

void AdoptAttach::release() {
    std::lock_guard lock(m_mutex);
    m_lease.reset();
}

std::optional<NetLease> AdoptAttach::lease() const {
    std::lock_guard lock(m_mutex);
    return m_lease;
}
