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

constexpr int TUNNEL_MTU = 1228;  // bytes; the tunnel's headers must also fit into a packet
constexpr uint32_t ONE_HOST = UINT32_MAX;

struct DnsSettings {
    CServerList servers;
    std::string domain;
};

struct Tunnel {
    TunnelAddress lent;
    DnsSettings outsideDns;  // of the phone's own network; in use again when the tunnel ends
    DnsSettings insideDns;   // of the tunnel; what a script has set replaces it
};

RecursiveMutex mutex;
NetLease lease;  // from the phone's own network
std::optional<Tunnel> tunnel;
// What a script has set while there was a tunnel. It counts again in the next tunnel.
std::optional<CServerList> serversOfScript;
std::optional<std::string> domainOfScript;

// A file that exists while the phone uses a tunnel address. Other programs of the phone look for it.
MachinePath marker() {
    return phonePath("/tmp/vpn-virtual-ip-active");
}

// False: there was no such file.
bool removeMarker() {
    std::error_code ignored;
    return std::filesystem::remove(std::filesystem::path(marker()), ignored);
}

OutsideAddress outside() {
    return {lease.address, lease.netmask, lease.routers.empty() ? 0 : parseIPv4(lease.routers.front()).value_or(0)};
}

bool isBorrowed() {
    return tunnel && tunnel->lent.address != 0 && tunnel->lent.address != lease.address;
}

bool hasAddress(const std::string& interface, uint32_t address) {
    return std::ranges::any_of(interfaceAddresses(interface), [address](const InterfaceAddress& own) {
        return own.family == AF_INET && OctetReader(own.address).u32() == address;
    });
}

bool setRoutes() {
    const std::string interface = networkInterfaceName();
    const OutsideAddress own = outside();
    const TunnelAddress& lent = tunnel->lent;
    const bool isNeighbour = ((lent.gateway ^ own.address) & own.netmask) == 0;
    const Ipv4Route toGateway{
        .network = lent.gateway, .netmask = ONE_HOST, .router = isNeighbour ? 0 : own.router, .source = own.address};
    const Ipv4Route toNeighbours{.network = own.address & own.netmask,
                                 .netmask = own.netmask,
                                 .source = lent.address,
                                 .longestPacket = TUNNEL_MTU};
    const Ipv4Route toAll{.router = own.router, .source = lent.address, .longestPacket = TUNNEL_MTU};
    return addIPv4Address(interface, lent.address) && setIPv4Route(interface, toGateway) &&
           setIPv4Route(interface, toNeighbours) && setIPv4Route(interface, toAll);
}

void restoreRoutes() {
    const std::string interface = networkInterfaceName();
    const OutsideAddress own = outside();
    if (own.address != 0)
        setIPv4Route(interface, {.network = own.address & own.netmask, .netmask = own.netmask, .source = own.address});
    if (own.router != 0)
        setIPv4Route(interface, {.router = own.router});
    deleteIPv4Route(interface, {.network = tunnel->lent.gateway, .netmask = ONE_HOST});
    removeIPv4Address(interface, tunnel->lent.address);
}

DnsSettings presentDns() {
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

// Settings that are no longer as the tunnel has set them come from a script.
void storeDnsOfScript() {
    const DnsSettings present = presentDns();
    const bool hasOwnServers = present.servers.getDisplayText() != tunnel->insideDns.servers.getDisplayText();
    serversOfScript = hasOwnServers ? std::optional(present.servers) : std::nullopt;
    domainOfScript = present.domain != tunnel->insideDns.domain ? std::optional(present.domain) : std::nullopt;
}

void useNameServers() {
    const TunnelAddress& lent = tunnel->lent;
    DnsSettings& inside = tunnel->insideDns;
    tunnel->outsideDns = inside = presentDns();
    VPN_ResetDNS();
    if (lent.nameServers.empty()) {
        logInfo("VPN: NO VPN DNS present, disabling DNS");
    } else {
        inside.servers.clear();
        for (const uint32_t address : lent.nameServers) {
            logInfo("VPN: Adding DNS server %s", ipv4Text(address).c_str());
            inside.servers.addIPv4(address);
        }
        if (!lent.domain.empty())
            inside.domain = lent.domain;
    }
    if (!lent.nameServers.empty() || serversOfScript || domainOfScript)
        setInsideDns();
}

CServerList listOf(const std::vector<std::string>& addresses) {
    CServerList servers;
    for (const std::string& address : addresses)
        servers.setFromString(address);
    return servers;
}

// Call it when `lease` has changed. A tunnel without name servers of its own uses those of the lease.
void updateDnsFromLease(const NetLease& former) {
    const bool hasNewServers = lease.nameServers != former.nameServers, hasNewDomain = lease.domain != former.domain;
    if (hasNewServers && !lease.nameServers.empty())
        tunnel->outsideDns.servers = listOf(lease.nameServers);
    if (hasNewDomain && !lease.domain.empty())
        tunnel->outsideDns.domain = lease.domain;
    if ((hasNewServers || hasNewDomain) && tunnel->lent.nameServers.empty()) {
        storeDnsOfScript();
        tunnel->insideDns = tunnel->outsideDns;
        setInsideDns();
    }
}

}  // namespace

bool useTunnelAddress(const TunnelAddress& lent) {
    const std::lock_guard lock(mutex);
    if (tunnel && tunnel->lent == lent)
        return !isBorrowed() || setRoutes();  // the phone's own network may have changed
    returnTunnelAddress();
    tunnel = {.lent = lent};
    if (isBorrowed()) {
        if (!setRoutes()) {
            logFailure("The address %s of the VPN cannot be used", ipv4Text(lent.address).c_str());
            restoreRoutes();
            tunnel.reset();
            return false;
        }
        setSetting<eDATA_IPADD>(lent.address, SET_BY_DHCP_LEASE);
        atomicWrite(marker(), "");
        logInfo("VPN: Virtual IP configured as %s", ipv4Text(lent.address).c_str());
    } else {
        logInfo("VPN: Virtual IP not enabled");
    }
    useNameServers();
    return true;
}

void returnTunnelAddress() {
    const std::lock_guard lock(mutex);
    if (!tunnel)
        return;
    if (isBorrowed()) {
        removeMarker();
        restoreRoutes();
        setSetting<eDATA_IPADD>(lease.address, SET_BY_DHCP_LEASE);
    }
    storeDnsOfScript();
    setDns(tunnel->outsideDns);
    tunnel.reset();
}

bool takeMarkOfLastTunnel() {
    return removeMarker();
}

OutsideAddress outsideAddress() {
    const std::lock_guard lock(mutex);
    return outside();
}

NameServers outsideNameServers() {
    const std::lock_guard lock(mutex);
    const DnsSettings dns = tunnel ? tunnel->outsideDns : presentDns();
    return nameServersOf(dns.servers, dns.domain, lease.address);
}

void storeOutsideLease(const NetLease& present) {
    const std::lock_guard lock(mutex);
    const NetLease former = std::exchange(lease, present);
    if (tunnel)
        updateDnsFromLease(former);
    const bool hasMoved = lease.address != former.address || lease.routers != former.routers;
    if (isBorrowed() && hasMoved && lease.address != 0 && !setRoutes())
        logFailure("There is no way to the gateway of the VPN any more");
    setSetting<eDATA_EXTIPADD>(lease.address, SET_BY_DHCP_LEASE);
    setSetting<eDATA_EXTNETMASK>(lease.netmask, SET_BY_DHCP_LEASE);
    setting<eDATA_EXTGIPADD>() = listOf(lease.routers);
    setting<eDATA_EXTDNSSRVR>() = listOf(lease.nameServers);
}

bool usesTunnelAddress() {
    const std::lock_guard lock(mutex);
    return isBorrowed();
}

bool hasTunnel() {
    const std::lock_guard lock(mutex);
    return tunnel.has_value();
}

bool putOutsideAddress(const std::string& interface, uint32_t address, uint32_t netmask) {
    const std::lock_guard lock(mutex);
    if (!isBorrowed())
        return setPhoneIPaddr(interface, address, netmask) == 1;
    const bool isNew = !hasAddress(interface, address);
    if (isNew)
        removeIPv4Address(interface, tunnel->lent.address);  // otherwise the kernel might replace it by the new one
    const bool isSet = setPhoneIPaddr(interface, address, netmask, DefaultRoute::KEPT) == 1;
    if (isNew)
        setRoutes();  // storeOutsideLease corrects them if the router has changed
    return isSet;
}
