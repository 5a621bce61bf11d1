#include "manager/config/attach/tunnelAddress.h"

#include <sys/socket.h>

#include <algorithm>
#include <filesystem>
#include <mutex>
#include <optional>

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/config/dhcp/resolverConfig.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/settingAnswers.h"
#include "platform/files/atomicWrite.h"
#include "platform/network/interface.h"
#include "platform/network/ipv4Routes.h"
#include "platform/octets/octetReader.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr int LONGEST_INSIDE = 1228;  // bytes; the tunnel's headers must also fit into a packet
constexpr uint32_t ONE_HOST = UINT32_MAX;

// The settings for looking up names.
struct Names {
    CServerList servers;
    std::string domain;
};

RecursiveMutex mutex;
NetLease lease;  // from the phone's own network
std::optional<TunnelAddress> lent;
std::optional<Names> former;  // the settings before the tunnel; none: there is no tunnel
Names lentNames;              // the settings as the tunnel has set them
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
    return lent && lent->address != 0 && lent->address != lease.address;
}

bool hasAddress(const std::string& interface, uint32_t address) {
    return std::ranges::any_of(interfaceAddresses(interface), [address](const InterfaceAddress& own) {
        return own.family == AF_INET && OctetReader(own.address).u32() == address;
    });
}

bool setRoutes() {
    const std::string interface = networkInterfaceName();
    const OutsideAddress own = outside();
    const bool isNeighbour = ((lent->gateway ^ own.address) & own.netmask) == 0;
    const Ipv4Route toGateway{
        .network = lent->gateway, .netmask = ONE_HOST, .router = isNeighbour ? 0 : own.router, .source = own.address};
    const Ipv4Route toNeighbours{.network = own.address & own.netmask,
                                 .netmask = own.netmask,
                                 .source = lent->address,
                                 .longestPacket = LONGEST_INSIDE};
    const Ipv4Route toAll{.router = own.router, .source = lent->address, .longestPacket = LONGEST_INSIDE};
    return addIPv4Address(interface, lent->address) && setIPv4Route(interface, toGateway) &&
           setIPv4Route(interface, toNeighbours) && setIPv4Route(interface, toAll);
}

void restoreRoutes() {
    const std::string interface = networkInterfaceName();
    const OutsideAddress own = outside();
    if (own.address != 0)
        setIPv4Route(interface, {.network = own.address & own.netmask, .netmask = own.netmask, .source = own.address});
    if (own.router != 0)
        setIPv4Route(interface, {.router = own.router});
    deleteIPv4Route(interface, {.network = lent->gateway, .netmask = ONE_HOST});
    removeIPv4Address(interface, lent->address);
}

Names namesInForce() {
    return {setting<eDATA_DNSSRVR>(), setting<eDATA_DOMAIN>()};
}

void setNames(const Names& names) {
    setting<eDATA_DNSSRVR>() = names.servers;
    setSetting<eDATA_DOMAIN>(names.domain, SET_BY_DHCP_LEASE);
    dnsWriteResolverConfig();
}

void useNameServers() {
    former = lentNames = namesInForce();
    VPN_ResetDNS();
    if (lent->nameServers.empty()) {
        logInfo("VPN: NO VPN DNS present, disabling DNS");
    } else {
        lentNames.servers.clear();
        for (const uint32_t address : lent->nameServers) {
            logInfo("VPN: Adding DNS server %s", ipv4Text(address).c_str());
            lentNames.servers.addIPv4(address);
        }
        if (!lent->domain.empty())
            lentNames.domain = lent->domain;
    }
    if (!lent->nameServers.empty() || serversOfScript || domainOfScript)
        setNames({serversOfScript.value_or(lentNames.servers), domainOfScript.value_or(lentNames.domain)});
}

void restoreNameServers() {
    const Names last = namesInForce();
    const bool hasOwnServers = last.servers.getDisplayText() != lentNames.servers.getDisplayText();
    serversOfScript = hasOwnServers ? std::optional(last.servers) : std::nullopt;
    domainOfScript = last.domain != lentNames.domain ? std::optional(last.domain) : std::nullopt;
    setNames(*former);
    former.reset();
}

// For a tunnel without name servers of its own. What a script has set since it was built stays.
void followOutsideNames() {
    Names names = namesInForce();
    if (names.servers.getDisplayText() == lentNames.servers.getDisplayText())
        names.servers = former->servers;
    if (names.domain == lentNames.domain)
        names.domain = former->domain;
    lentNames = *former;
    setNames(names);
}

}  // namespace

bool useTunnelAddress(const TunnelAddress& tunnel) {
    const std::lock_guard lock(mutex);
    if (lent == tunnel)
        return !isBorrowed() || setRoutes();  // the phone's own network may have changed
    returnTunnelAddress();
    lent = tunnel;
    if (isBorrowed()) {
        if (!setRoutes()) {
            logFailure("The address %s of the VPN cannot be used", ipv4Text(tunnel.address).c_str());
            restoreRoutes();
            lent.reset();
            return false;
        }
        setSetting<eDATA_IPADD>(tunnel.address, SET_BY_DHCP_LEASE);
        atomicWrite(marker(), "");
        logInfo("VPN: Virtual IP configured as %s", ipv4Text(tunnel.address).c_str());
    } else {
        logInfo("VPN: Virtual IP not enabled");
    }
    useNameServers();
    return true;
}

void returnTunnelAddress() {
    const std::lock_guard lock(mutex);
    if (!lent)
        return;
    if (isBorrowed()) {
        removeMarker();
        restoreRoutes();
        setSetting<eDATA_IPADD>(lease.address, SET_BY_DHCP_LEASE);
    }
    lent.reset();
    restoreNameServers();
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
    const Names names = former.value_or(namesInForce());
    return nameServersOf(names.servers, names.domain, lease.address);
}

void noteOutsideLease(const NetLease& present) {
    const auto asList = [](const std::vector<std::string>& addresses) {
        CServerList servers;
        for (const std::string& address : addresses)
            servers.setFromString(address);
        return servers;
    };
    const std::lock_guard lock(mutex);
    const bool hasNewNames = present.nameServers != lease.nameServers || present.domain != lease.domain;
    if (former && present.nameServers != lease.nameServers && !present.nameServers.empty())
        former->servers = asList(present.nameServers);
    if (former && present.domain != lease.domain && !present.domain.empty())
        former->domain = present.domain;
    if (former && hasNewNames && lent->nameServers.empty())
        followOutsideNames();
    const bool hasMoved = present.address != lease.address || present.routers != lease.routers;
    lease = present;
    if (isBorrowed() && hasMoved && lease.address != 0 && !setRoutes())
        logFailure("There is no way to the gateway of the VPN any more");
    setSetting<eDATA_EXTIPADD>(lease.address, SET_BY_DHCP_LEASE);
    setSetting<eDATA_EXTNETMASK>(lease.netmask, SET_BY_DHCP_LEASE);
    setting<eDATA_EXTGIPADD>() = asList(lease.routers);
    setting<eDATA_EXTDNSSRVR>() = asList(lease.nameServers);
}

bool usesTunnelAddress() {
    const std::lock_guard lock(mutex);
    return isBorrowed();
}

bool hasTunnel() {
    const std::lock_guard lock(mutex);
    return former.has_value();
}

bool putOutsideAddress(const std::string& interface, uint32_t address, uint32_t netmask) {
    const std::lock_guard lock(mutex);
    if (!isBorrowed())
        return setPhoneIPaddr(interface, address, netmask) == 1;
    const bool isNew = !hasAddress(interface, address);
    if (isNew)
        removeIPv4Address(interface, lent->address);  // otherwise the kernel might replace it by the new one
    const bool isSet = setPhoneIPaddr(interface, address, netmask, DefaultRoute::KEPT) == 1;
    if (isNew)
        setRoutes();  // noteOutsideLease corrects them if the router has changed
    return isSet;
}
