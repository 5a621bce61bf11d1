#include "manager/vpn/control/gatewayList.h"

#include <sys/socket.h>

#include <algorithm>

#include "core/net/ipv6Address.h"
#include "manager/vpn/log/lastError.h"
#include "manager/vpn/log/vpnLog.h"

namespace {

constexpr size_t MAX_COUNT = 512;

VpnError lookupError(const NameServers& servers, bool noResponse) {
    if (servers.addresses.empty())
        return VpnError::noNameServer;
    return noResponse ? VpnError::noNameServerResponse : VpnError::badGatewayName;
}

}  // namespace

std::vector<uint32_t> ResolveVPNGateways(const std::vector<std::string>& gateways, const NameServers& servers) {
    constexpr auto TIMEOUT = 10s;
    std::vector<uint32_t> found;
    VpnError error = VpnError::noGatewayAddress;
    for (const std::string& gateway : gateways) {
        bool noResponse = false;
        const auto addresses = resolveName(gateway, AF_INET, TIMEOUT, servers, nullptr, &noResponse);
        if (addresses.empty())
            error = lookupError(servers, noResponse);
        for (const std::string& text : addresses) {
            const uint32_t address = parseIPv4(text).value_or(0);
            if (address == 0 || found.size() == MAX_COUNT || std::ranges::count(found, address) > 0)
                continue;
            vpnInformation("Adding %s(%s) in list", gateway.c_str(), text.c_str());
            found.push_back(address);
        }
    }
    if (found.empty())
        vpnSetLastError(error, "VPNAPP");
    return found;
}
