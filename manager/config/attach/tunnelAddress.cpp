#include "manager/config/attach/tunnelAddress.h"

#include <sys/socket.h>

#include <algorithm>
#include <filesystem>
#include <mutex>
#include <optional>
#include <utility>

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/config/dhcp/resolverConfig.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/settingBindings.h"
#include "platform/files/atomicWrite.h"
#include "platform/network/interface.h"
#include "platform/network/ipv4Routes.h"
#include "platform/octets/octetReader.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr int TUNNEL_MTU = 1228;  // bytes; leaves space for the headers of the tunnel
constexpr uint32_t HOST_MASK = UINT32_MAX;

struct DnsSettings {
    CServerList servers;
    std::string domain;
};

struct Tunnel {
    TunnelAddress assigned;
    DnsSettings outsideDns;  // of the phone's own network; used again after the tunnel
    DnsSettings insideDns;   // of the tunnel; overridden by settings from a script
};

RecursiveMutex mutex;
NetLease lease;  // from the phone's own network
std::optional<Tunnel> tunnel;
// Set by a script while there was a tunnel. They apply again in the next tunnel.
std::optional<CServerList> serversOfScript;
std::optional<std::string> domainOfScript;

// A file that exists while the phone uses a tunnel address. Other programs of the phone check for it.
MachinePath marker() {
    return phonePath("/tmp/vpn-virtual-ip-active");
}

// Returns false if there was no such file.
bool removeMarker() {
    std::error_code ignored;
    return std::filesystem::remove(std::filesystem::path(marker()), ignored);
}

OutsideAddress outside() {
    return {lease.address, lease.netmask, lease.routers.empty() ? 0 : parseIPv4(lease.routers.front()).value_or(0)};
}

bool hasAssignedAddress() {
    return tunnel && tunnel->assigned.address != 0 && tunnel->assigned.address != lease.address;
}

bool hasAddress(const std::string& interface, uint32_t address) {
    return std::ranges::any_of(interfaceAddresses(interface), [address](const InterfaceAddress& own) {
        return own.family == AF_INET && OctetReader(own.address).u32() == address;
    });
}

bool setRoutes() {
    const std::string interface = networkInterfaceName();
    const OutsideAddress own = outside();
    const TunnelAddress& assigned = tunnel->assigned;
    const bool isNeighbour = ((assigned.gateway ^ own.address) & own.netmask) == 0;
    const Ipv4Route toGateway{.network = assigned.gateway,
                              .netmask = HOST_MASK,
                              .router = isNeighbour ? 0 : own.router,
                              .source = own.address};
    const Ipv4Route toNeighbours{
        .network = own.address & own.netmask, .netmask = own.netmask, .source = assigned.address, .mtu = TUNNEL_MTU};
    const Ipv4Route toAll{.router = own.router, .source = assigned.address, .mtu = TUNNEL_MTU};
    return addIPv4Address(interface, assigned.address) && setIPv4Route(interface, toGateway) &&
           setIPv4Route(interface, toNeighbours) && setIPv4Route(interface, toAll);
}

void restoreRoutes() {
    const std::string interface = networkInterfaceName();
    const OutsideAddress own = outside();
    if (own.address != 0)
        setIPv4Route(interface, {.network = own.address & own.netmask, .netmask = own.netmask, .source = own.address});
    if (own.router != 0)
        setIPv4Route(interface, {.router = own.router});
    deleteIPv4Route(interface, {.network = tunnel->assigned.gateway, .netmask = HOST_MASK});
    removeIPv4Address(interface, tunnel->assigned.address);
}

DnsSettings currentDns() {
    return {setting<eDATA_DNSSRVR>(), setting<eDATA_DOMAIN>()};
}

void setDns(const DnsSettings& dns) {
    setting<eDATA_DNSSRVR>() = dns.servers;
    setSetting<eDATA_DOMAIN>(dns.domain, SET_BY_DHCP_LEASE);
    dnsWriteResolverConfig();
}

void setInsideDns() {
    setDns({serversOfScript.value_or(tunnel->insideDns.servers), domainOfScript.value_or(tunnel->insideDns.domain)});
}

// Settings that differ from those that the tunnel has set come from a script.
void storeDnsOfScript() {
    const DnsSettings current = currentDns();
    const bool hasOwnServers = current.servers.getDisplayText() != tunnel->insideDns.servers.getDisplayText();
    serversOfScript = hasOwnServers ? std::optional(current.servers) : std::nullopt;
    domainOfScript = current.domain != tunnel->insideDns.domain ? std::optional(current.domain) : std::nullopt;
}

void useNameServers() {
    const TunnelAddress& assigned = tunnel->assigned;
    DnsSettings& inside = tunnel->insideDns;
    tunnel->outsideDns = inside = currentDns();
    VPN_ResetDNS();
    if (assigned.nameServers.empty()) {
        logInfo("VPN: NO VPN DNS present, disabling DNS");
    } else {
        inside.servers.clear();
        for (const uint32_t address : assigned.nameServers) {
            logInfo("VPN: Adding DNS server %s", ipv4Text(address).c_str());
            inside.servers.addIPv4(address);
        }
        if (!assigned.domain.empty())
            inside.domain = assigned.domain;
    }
    if (!assigned.nameServers.empty() || serversOfScript || domainOfScript)
        setInsideDns();
}

CServerList listOf(const std::vector<std::string>& addresses) {
    CServerList servers;
    for (const std::string& address : addresses)
        servers.setFromString(address);
    return servers;
}

// Call when `lease` has changed. A tunnel without its own name servers uses those of the lease.
void updateDnsFromLease(const NetLease& previous) {
    const bool hasNewServers = lease.nameServers != previous.nameServers,
               hasNewDomain = lease.domain != previous.domain;
    if (hasNewServers && !lease.nameServers.empty())
        tunnel->outsideDns.servers = listOf(lease.nameServers);
    if (hasNewDomain && !lease.domain.empty())
        tunnel->outsideDns.domain = lease.domain;
    if ((hasNewServers || hasNewDomain) && tunnel->assigned.nameServers.empty()) {
        storeDnsOfScript();
        tunnel->insideDns = tunnel->outsideDns;
        setInsideDns();
    }
}

}  // namespace

bool useTunnelAddress(const TunnelAddress& assigned) {
    const std::lock_guard lock(mutex);
    if (tunnel && tunnel->assigned == assigned)
        return !hasAssignedAddress() || setRoutes();  // the phone's own network may have changed
    removeTunnelAddress();
    tunnel = {.assigned = assigned};
    if (hasAssignedAddress()) {
        if (!setRoutes()) {
            logFailure("The address %s of the VPN cannot be used", ipv4Text(assigned.address).c_str());
            restoreRoutes();
            tunnel.reset();
            return false;
        }
        setSetting<eDATA_IPADD>(assigned.address, SET_BY_DHCP_LEASE);
        atomicWrite(marker(), "");
        logInfo("VPN: Virtual IP configured as %s", ipv4Text(assigned.address).c_str());
    } else {
        logInfo("VPN: Virtual IP not enabled");
    }
    useNameServers();
    return true;
}

void removeTunnelAddress() {
    const std::lock_guard lock(mutex);
    if (!tunnel)
        return;
    if (hasAssignedAddress()) {
        removeMarker();
        restoreRoutes();
        setSetting<eDATA_IPADD>(lease.address, SET_BY_DHCP_LEASE);
    }
    storeDnsOfScript();
    setDns(tunnel->outsideDns);
    tunnel.reset();
}

bool removeStaleTunnelMarker() {
    return removeMarker();
}

OutsideAddress outsideAddress() {
    const std::lock_guard lock(mutex);
    return outside();
}

NameServers outsideNameServers() {
    const std::lock_guard lock(mutex);
    const DnsSettings dns = tunnel ? tunnel->outsideDns : currentDns();
    return nameServersOf(dns.servers, dns.domain, lease.address);
}

void storeOutsideLease(const NetLease& current) {
    const std::lock_guard lock(mutex);
    const NetLease previous = std::exchange(lease, current);
    if (tunnel)
        updateDnsFromLease(previous);
    const bool hasMoved = lease.address != previous.address || lease.routers != previous.routers;
    if (hasAssignedAddress() && hasMoved && lease.address != 0 && !setRoutes())
        logFailure("There is no way to the gateway of the VPN any more");
    setSetting<eDATA_EXTIPADD>(lease.address, SET_BY_DHCP_LEASE);
    setSetting<eDATA_EXTNETMASK>(lease.netmask, SET_BY_DHCP_LEASE);
    setting<eDATA_EXTGIPADD>() = listOf(lease.routers);
    setting<eDATA_EXTDNSSRVR>() = listOf(lease.nameServers);
}

bool usesTunnelAddress() {
    const std::lock_guard lock(mutex);
    return hasAssignedAddress();
}

bool hasTunnel() {
    const std::lock_guard lock(mutex);
    return tunnel.has_value();
}

bool setOutsideAddress(const std::string& interface, uint32_t address, uint32_t netmask) {
    const std::lock_guard lock(mutex);
    if (!hasAssignedAddress())
        return setPhoneIPaddr(interface, address, netmask) == 1;
    const bool isNew = !hasAddress(interface, address);
    if (isNew)
        removeIPv4Address(interface, tunnel->assigned.address);  // otherwise the kernel might replace it by the new one
    const bool isSet = setPhoneIPaddr(interface, address, netmask, DefaultRoute::KEPT) == 1;
    if (isNew)
        setRoutes();  // storeOutsideLease corrects them if the router has changed
    return isSet;
}
