/*
 * Puts a lease's IPv4 address on the interface in use and then sets a default router, unless the
 * tunnel's routes will be set instead.
 */
#include "manager/config/attach/addressSource.h"

#include <cerrno>
#include <cstring>

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/config/attach/tunnelAddress.h"
#include "platform/network/interface.h"
#include "platform/network/routes.h"

bool useIPv4Address(const NetLease& lease) {
    const std::string interface = networkInterfaceName();
    if (!setOutsideAddress(interface, lease.address, lease.netmask)) {
        logFailure("The address %s cannot be used: %s", ipv4Text(lease.address).c_str(), std::strerror(errno));
        return false;
    }
    if (usesTunnelAddress())
        return true;  // storeOutsideLease will set the tunnel's routes
    // The routers are tried in the order of the lease, and the first one that is accepted ends the
    // search.
    for (const std::string& router : lease.routers) {
        if (addDefaultRouter(interface, parseIPv4(router).value_or(0)))
            break;
        logFailure("There is no way to the router %s: %s", router.c_str(), std::strerror(errno));
    }
    return true;
}
