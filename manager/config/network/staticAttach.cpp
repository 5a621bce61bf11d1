#include "manager/config/network/staticAttach.h"

#include "core/eventLog.h"
#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/CDataMgr.h"
#include "platform/host.h"
#include "platform/network/addressProbe.h"
#include "platform/network/interface.h"
#include "platform/network/link.h"
#include "platform/network/routes.h"

namespace {

NetLease leaseOfSettings() {
    CDataMgr& settings = *CDataMgr::getInstance();
    NetLease lease{.address = settings.getValue_ulong(eDATA_NVIPADD),
                   .netmask = settings.getValue_ulong(eDATA_NVNETMASK)};
    if (const uint32_t router = settings.getValue_ulong(eDATA_NVGIPADD))
        lease.routers.push_back(ipv4Text(router));
    return lease;
}

}  // namespace

bool StaticAttach::isSetUp() {
    return leaseOfSettings().address != 0;
}

bool StaticAttach::acquire(Listener listener) {
    if (m_inUse)
        return true;
    const NetLease lease = leaseOfSettings();
    startInterface(host().interface());
    enterVlan(voiceVlan());
    allowIPv6(networkInterfaceName(), stackConfiguredTo != IP_MODE_IPV4);
    const std::string interface = networkInterfaceName();
    if (addressIsTaken(interface, lease.address)) {
        listener(NetEvent::Duplicate);
        return false;
    }
    if (setPhoneIPaddr(interface, lease.address, lease.netmask) != 1) {
        logEvent("The address of the settings cannot be used", 3, static_cast<int>(lease.address));
        return false;
    }
    for (const std::string& router : lease.routers)
        if (!addDefaultRouter(interface, *parseIPv4(router)))
            logEventf(3, 0, "There is no way to the router %s", router.c_str());
    m_inUse = true;
    listener(NetEvent::Leased);
    return true;
}

void StaticAttach::release() {
    if (m_inUse.exchange(false))
        deleteIPv4Address(networkInterfaceName());
}

std::optional<NetLease> StaticAttach::lease() const {
    return m_inUse ? std::optional(leaseOfSettings()) : std::nullopt;
}
