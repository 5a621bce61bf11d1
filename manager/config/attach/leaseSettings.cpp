#include "manager/config/attach/leaseSettings.h"

#include <mutex>

#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"
#include "manager/config/attach/tunnelAddress.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/dhcp/resolverConfig.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/provisioning/applyVariable.h"
#include "manager/provisioning/dhcpOptionSettings.h"
#include "platform/network/interface.h"
#include "platform/tasks/mutex.h"

namespace {

Mutex mutex;
std::optional<DhcpInformation> tunnelOptions;

std::optional<DhcpInformation> currentTunnelOptions() {
    const std::lock_guard lock(mutex);
    return tunnelOptions;
}

// The first server becomes the one in use.
void storeServers(SettingOf<SERVER_LIST_DATA> list, const std::vector<std::string>& addresses) {
    if (addresses.empty())
        return;
    CServerList servers;
    for (const std::string& address : addresses)
        servers.setFromString(address);
    CServerList& stored = list.get();
    stored = servers;
    if (const auto first = parseIPv4(addresses.front()))
        stored.setInUseByIPv4(*first);
}

std::string prefixOf(IPv6Bytes address, int bits) {
    for (uint8_t& byte : address) {
        byte &= bits >= 8 ? 0xff : bits > 0 ? 0xff << (8 - bits) : 0;
        bits -= 8;
    }
    return ipv6Text(address);
}

void storeIPv6(const NetLease& lease) {
    const auto orNone = [](const std::string& address) { return address.empty() ? "::" : address; };
    const IPv6Bytes address = parseIPv6(lease.address6).value_or(IPv6Bytes{});
    setSetting<eDATA_IPADDV6STR>(orNone(lease.address6), SET_BY_DHCP_LEASE);
    setSetting<eDATA_IPADDV6>(address, SET_BY_DHCP_LEASE);
    setSetting<eDATA_IPADDV6LLSTR>(orNone(lease.linkLocal6), SET_BY_DHCP_LEASE);
    setSetting<eDATA_GIPADDV6STR>(orNone(lease.router6), SET_BY_DHCP_LEASE);
    setSetting<eDATA_IPV6PREFIX>(prefixOf(address, lease.prefixLength6));
    setSetting<eDATA_IPV6PREFIXLEN>(lease.prefixLength6);
}

void applyOptions(const NetLease& current, const NetLease& previous) {
    const bool areNew = current.vendorOption != previous.vendorOption || current.siteOption != previous.siteOption;
    if (areNew)
        applyDhcpOptions(current.vendorOption, current.siteOption);
    // New DHCPv4 options can change which of the DHCPv6 options apply, so the latter are then applied again.
    if (!current.vendorOption6.empty() && (areNew || current.vendorOption6 != previous.vendorOption6))
        ProcDHCP6vars(current.vendorOption6);
}

uint32_t firstAddressOf(const std::vector<std::string>& addresses) {
    return addresses.empty() ? 0 : parseIPv4(addresses.front()).value_or(0);
}

// Returns the value of a setting in the DHCP options, or an empty string if they do not contain it.
std::string optionValue(const NetLease& lease, std::string_view name) {
    std::string value;
    for (const std::string& text : {lease.vendorOption, lease.siteOption})
        for (const OptionPair& pair : readOptionPairs(text, "ProcDHCPvars"))
            if (pair.name == name)
                value = pair.value;
    return value;
}

void saveLease(const NetLease& lease) {
    const auto firstServer = [&](std::string_view name) {
        const std::string list = optionValue(lease, name);
        return parseIPv4(list.substr(0, list.find(','))).value_or(0);
    };
    setSetting<eDATA_NVVLANDHCP>(networkInterfaceIsVlan() ? setting<eDATA_L2QVLAN>() : 0);
    setSetting<eDATA_NVIPADDDHCP>(lease.address, SET_BY_DHCP_LEASE);
    setSetting<eDATA_NVNETMASKDHCP>(lease.netmask, SET_BY_DHCP_LEASE);
    setSetting<eDATA_NVGIPADDDHCP>(firstAddressOf(lease.routers), SET_BY_DHCP_LEASE);
    setSetting<eDATA_NVDNSSRVRDHCP>(firstAddressOf(lease.nameServers), SET_BY_DHCP_LEASE);
    setSetting<eDATA_NVDOMAINDHCP>(lease.domain, SET_BY_DHCP_LEASE);
    setSetting<eDATA_NVHTTPSRVRDHCP>(firstServer("HTTPSRVR"), SET_BY_DHCP_LEASE);
    setSetting<eDATA_NVTLSSRVRDHCP>(firstServer("TLSSRVR"), SET_BY_DHCP_LEASE);
    const std::string callServers = optionValue(lease, "MCIPADD");
    setSetting<eDATA_NVCALLSRVRDHCP>(isListOfHosts(callServers) ? callServers : "");
}

// If the new lease lacks one IP version, the DHCP options of the previous lease for that version are kept.
NetLease lastKnownAfter(const NetLease& lease, const NetLease& lastKnown) {
    if (!lease.hasAddress())
        return lastKnown;
    NetLease current = lease;
    if (lease.address == 0) {
        current.vendorOption = lastKnown.vendorOption;
        current.siteOption = lastKnown.siteOption;
    }
    if (lease.address6.empty())
        current.vendorOption6 = lastKnown.vendorOption6;
    return current;
}

}  // namespace

NetLease storeLease(const NetLease& lease, const NetLease& lastKnown) {
    if (lease.routers != lastKnown.routers)
        storeServers(eDATA_GIPADD, lease.routers);
    storeOutsideLease(lease);
    const bool usesLeaseDns = !hasTunnel();  // a tunnel may have its own name servers
    if (usesLeaseDns && lease.nameServers != lastKnown.nameServers)
        storeServers(eDATA_DNSSRVR, lease.nameServers);
    if (usesLeaseDns && lease.domain != lastKnown.domain && !lease.domain.empty())
        setSetting<eDATA_DOMAIN>(lease.domain, SET_BY_DHCP_LEASE);
    const NetLease current = lastKnownAfter(lease, lastKnown);
    applyOptions(current, lastKnown);
    if (usesLeaseDns && lease.hasAddress())
        dnsWriteResolverConfig();
    // The address is last, so that a task that finds it also finds everything else.
    setSetting<eDATA_NETMASK>(lease.netmask, SET_BY_DHCP_LEASE);
    if (stackConfiguredTo != IP_MODE_IPV4)
        storeIPv6(lease);
    if (!usesTunnelAddress())
        setSetting<eDATA_IPADD>(lease.address, SET_BY_DHCP_LEASE);
    return current;
}

void useTunnelDhcpOptions(const DhcpInformation& options) {
    {
        const std::lock_guard lock(mutex);
        tunnelOptions = options;
    }
    applyDhcpOptions(options.vendorOption, options.siteOption);
}

int dhcpValueSavingInNVM() {
    const auto lease = dhcpLease();
    if (!lease)
        return 0;
    NetLease current = lease->network;
    if (const auto inner = currentTunnelOptions()) {
        current.vendorOption = inner->vendorOption;
        current.siteOption = inner->siteOption;
    }
    saveLease(current);
    return 0;
}

NetLease savedLease() {
    const auto addresses = [](uint32_t address) {
        return address == 0 ? std::vector<std::string>() : std::vector{ipv4Text(address)};
    };
    NetLease lease{.address = setting<eDATA_NVIPADDDHCP>(),
                   .netmask = setting<eDATA_NVNETMASKDHCP>(),
                   .routers = addresses(setting<eDATA_NVGIPADDDHCP>()),
                   .nameServers = addresses(setting<eDATA_NVDNSSRVRDHCP>()),
                   .domain = setting<eDATA_NVDOMAINDHCP>()};
    const auto addServers = [&](const char* servers, const std::string& text) {
        if (!text.empty())
            lease.siteOption += (lease.siteOption.empty() ? "" : ",") + std::string(servers) + "=" + text;
    };
    const auto textOf = [](uint32_t address) { return address == 0 ? "" : ipv4Text(address); };
    addServers("HTTPSRVR", textOf(setting<eDATA_NVHTTPSRVRDHCP>()));
    addServers("TLSSRVR", textOf(setting<eDATA_NVTLSSRVRDHCP>()));
    addServers("MCIPADD", setting<eDATA_NVCALLSRVRDHCP>());
    return lease;
}

void dhcpRemoveLeases() {
    saveLease({});
}
