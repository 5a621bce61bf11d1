#include "manager/config/dhcp/resolverConfig.h"

#include <algorithm>
#include <mutex>

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/data/settingBindings.h"
#include "platform/network/routes.h"
#include "platform/tasks/mutex.h"

namespace {

RecursiveMutex fileMutex;
std::atomic<bool> namesIPv4Server{false};

void write(const NameServers& servers) {
    std::lock_guard lock(fileMutex);
    namesIPv4Server =
        std::ranges::any_of(servers.addresses, [](const auto& text) { return parseIPv4(text).has_value(); });
    if (!setMachineNameServers(servers.addresses, servers.domain))
        logFailure("The name servers of the machine cannot be set");
}

}  // namespace

void dnsWriteResolverConfig() {
    write(nameServersInUse());
}

void VPN_ResetDNS() {
    write({});
}

bool dnsHasNameServer() {
    return namesIPv4Server;
}
