#include "manager/config/dhcp/resolverConfig.h"

#include "core/eventLog.h"
#include "manager/data/settingAnswers.h"
#include "platform/network/routes.h"

void dnsWriteResolverConfig() {
    const NameServers servers = nameServersInUse();
    if (!setMachineNameServers(servers.addresses, servers.domain))
        logEvent("The name servers of the machine cannot be set", 3, 0);
}
