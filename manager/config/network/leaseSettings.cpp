/*
 * Copies a lease into the settings and finally has the resolver configuration written, once the
 * name servers and the domain are in place. Address and netmask are overwritten by each lease.
 * Routers, name servers and domain change only if the lease brings some, so values set by other
 * means survive a sparse lease. stackConfiguredTo must be decided before, as it selects whether
 * IPv6 addresses are stored too.
 */
#include "manager/config/network/leaseSettings.h"

#include "core/net/ipMode.h"
#include "core/net/phoneAddresses.h"
#include "manager/config/dhcp/resolverConfig.h"
#include "manager/data/CDataMgr.h"
#include "manager/data/CServerList.h"

namespace {

// What the network does not say stays as it is set.
void storeServers(DATA_TAG tag, const std::vector<std::string>& addresses) {
    if (addresses.empty())
        return;
    // The list is built apart and then assigned, so the servers of the network replace the former
    // ones as a whole.
    CServerList servers;
    for (const std::string& address : addresses)
        servers.setFromString(address);
    *CDataMgr::getInstance()->getValue_serverList(tag) = servers;
}

// The kernel gives the interface its IPv6 addresses, whichever way the IPv4 one comes.
void storeIPv6Addresses() {
    CDataMgr& settings = *CDataMgr::getInstance();
    std::string address;
    getGlobalIPv6Text(address);
    settings.setValue_str(eDATA_IPADDV6STR, address, SET_BY_DHCP_LEASE);
    if (const auto bytes = parseIPv6(address))
        settings.setValue_bytes(eDATA_IPADDV6, bytes->data(), SET_BY_DHCP_LEASE);
    get_link_local_ipv6(address);
    settings.setValue_str(eDATA_IPADDV6LLSTR, address, SET_BY_DHCP_LEASE);
}

}  // namespace

void storeLease(const NetLease& lease) {
    CDataMgr& settings = *CDataMgr::getInstance();
    settings.setValue_ulong(eDATA_IPADD, lease.address, SET_BY_DHCP_LEASE);
    settings.setValue_ulong(eDATA_NETMASK, lease.netmask, SET_BY_DHCP_LEASE);
    storeServers(eDATA_GIPADD, lease.routers);
    storeServers(eDATA_DNSSRVR, lease.nameServers);
    if (!lease.domain.empty())
        settings.setValue_str(eDATA_DOMAIN, lease.domain, SET_BY_DHCP_LEASE);
    if (stackConfiguredTo != IP_MODE_IPV4)
        storeIPv6Addresses();
    dnsWriteResolverConfig();
}

// Clears only the address, and 0 is what waitsForDhcp() in lateServers.cpp takes for having none.
// Netmask, routers, name servers and domain stay until the next lease replaces them.
void forgetLease() {
    CDataMgr::getInstance()->setValue_ulong(eDATA_IPADD, 0, SET_BY_DHCP_LEASE);
}
