/*
 * Runs the DHCP client in a task of its own, and turns its events into the phone's address,
 * default route and lease. After acquire() has spawned the task, each round of run() waits briefly
 * for the client and then looks at the VLAN, the link and IPv6. Entering a VLAN goes through
 * begin(), which first gives up everything gained in the previous one. The listener is called from
 * this task, while lease() may be called from others and is therefore guarded by the mutex.
 */
#include "manager/config/network/dhcpAttach.h"

#include <cerrno>
#include <cstring>
#include <mutex>

#include "core/eventLog.h"
#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"
#include "core/net/phoneAddresses.h"
#include "manager/config/link/phoneHostName.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/CDataMgr.h"
#include "platform/host.h"
#include "platform/network/interface.h"
#include "platform/network/link.h"
#include "platform/network/routes.h"
#include "platform/restart.h"
#include "platform/taskLib.h"

namespace {

// No clock reading reaches this value, so a deadline that is not set never expires and needs no
// separate flag.
constexpr auto NOT_SET = std::chrono::steady_clock::time_point::max();

bool speaksIPv4() {
    return stackConfiguredTo != IP_MODE_IPV6;
}
bool speaksIPv6() {
    return stackConfiguredTo != IP_MODE_IPV4;
}

}  // namespace

bool DhcpAttach::acquire(Listener listener) {
    if (m_task != 0)
        return true;
    if (!startInterface(host().interface())) {
        logEventf(3, errno, "No network interface %s: %s", host().interface().c_str(), std::strerror(errno));
        return false;
    }
    // Stored before the task starts, because run() may report an event immediately.
    m_listener = std::move(listener);
    const int task = taskSpawn("tDhcp", 100, 0, 0, [this] { return run(); });
    if (task == -1)
        return false;
    m_task = task;
    return true;
}

void DhcpAttach::release() {
    if (m_task == 0)
        return;
    taskDelete(m_task);
    // Waiting for the end of run() keeps the old client from overlapping with that of a later
    // acquire(). The release itself sends no Lost event.
    taskJoin(m_task, WAIT_FOREVER);
    m_task = 0;
    setLease(std::nullopt);
}

std::optional<NetLease> DhcpAttach::lease() const {
    std::lock_guard lock(m_mutex);
    return m_lease;
}

void DhcpAttach::setLease(std::optional<NetLease> lease) {
    std::lock_guard lock(m_mutex);
    m_lease = std::move(lease);
}

int DhcpAttach::run() {
    m_wantedVlan = voiceVlan();
    begin(m_wantedVlan);
    while (!taskStopRequested()) {
        waitForClient();
        watchVlan();
        watchLink();
        watchIPv6();
    }
    endClient();
    deleteIPv4Address(networkInterfaceName());
    return 0;
}

void DhcpAttach::begin(int vlan) {
    endClient();
    if (lease()) {
        // The address must go before enterVlan(), which may close this interface and change the
        // name that networkInterfaceName() returns.
        deleteIPv4Address(networkInterfaceName());
        setLease(std::nullopt);
        m_listener(NetEvent::Lost);
    }
    const bool inVlan = enterVlan(vlan);
    // 0: the VLAN is right, whoever answers there.
    const int patience = CDataMgr::getInstance()->getValue_ushort(eDATA_VLANTEST);
    // With VLANTEST at 60, a tagged VLAN has 60 seconds to provide a lease before watchVlan()
    // gives it up. Untagged frames get no deadline, as there is nothing left to fall back to.
    m_vlanTestEnds = inVlan && patience != 0 ? Clock::now() + std::chrono::seconds(patience) : NOT_SET;
    allowIPv6(networkInterfaceName(), speaksIPv6());
    // Forgotten so that watchIPv6() reports the address found after the change, even if it is the
    // same as before.
    m_ipv6Address.clear();
    if (speaksIPv4())
        startClient();
}

void DhcpAttach::startClient() {
    const int siteOption = CDataMgr::getInstance()->getValue_ushort(eDATA_NVSSON);
    m_client.emplace(networkInterfaceName(), phoneHostName(), siteOption);
    watchdog_send_message(WATCHDOG_DHCP_STARTED);
}

void DhcpAttach::endClient() {
    if (!m_client)
        return;
    watchdog_send_message(WATCHDOG_DHCP_STOPS);
    m_client.reset();
    setDhcpLease(std::nullopt);
}

void DhcpAttach::waitForClient() {
    const int second = sysClkRateGet();
    if (m_client && m_client->runs()) {
        if (const auto event = m_client->next(second))
            take(*event);
        return;
    }
    if (!m_client) {
        taskDelay(second);
        return;
    }
    // The lease and the address stay during the pause, so a new client that gets the same lease
    // causes no event. If the delay fails, nothing is restarted, and run() checks first whether it
    // has to stop.
    logEvent("The DHCP client has ended, and is started again soon", 3, 0);
    if (taskDelay(10 * second) == 0) {
        m_client.reset();
        startClient();
    }
}

void DhcpAttach::take(DhcpEvent event) {
    m_renewalEnds = NOT_SET;
    if (event == DhcpEvent::Unbound) {
        setDhcpLease(std::nullopt);
        deleteIPv4Address(networkInterfaceName());
        setLease(std::nullopt);
        return m_listener(NetEvent::Lost);
    }
    m_vlanTestEnds = NOT_SET;
    // Updated even if the address is unchanged, as the rest of the DHCP lease may differ. The
    // comparison below then keeps a plain renewal from being reported as a new lease.
    setDhcpLease(m_client->lease());
    const NetLease& offered = m_client->lease()->network;
    if (lease() == offered)
        return;
    // The address and route are set up before the lease is published, so that whoever reacts to
    // the event finds them in place.
    useAddress(offered);
    setLease(offered);
    m_listener(NetEvent::Leased);
}

void DhcpAttach::useAddress(const NetLease& lease) {
    const std::string interface = networkInterfaceName();
    if (setPhoneIPaddr(interface, lease.address, lease.netmask) != 1)
        logEventf(3, errno, "The address %s cannot be used", ipv4Text(lease.address).c_str());
    // Only the first router is used. The address is set before it, because a route normally needs
    // a subnet on the interface that contains the router.
    if (!lease.routers.empty() && !addDefaultRouter(interface, *parseIPv4(lease.routers.front())))
        logEventf(3, errno, "There is no way to the router %s", lease.routers.front().c_str());
}

void DhcpAttach::watchVlan() {
    if (Clock::now() >= m_vlanTestEnds) {
        logEventf(3, m_wantedVlan, "Nobody gives the phone an address in its VLAN: it goes on without one");
        // m_wantedVlan keeps the VLAN that failed. If VLAN 20 gave no address, a switch that goes
        // on announcing 20 does not bring the phone back there, but a change to 30 does.
        return begin(0);
    }
    const int wanted = voiceVlan();
    if (!lldpVlanFlags.voiceVlan || wanted == m_wantedVlan)
        return;
    m_wantedVlan = wanted;
    // Whoever uses the phone's address by now would go on with the old one.
    if (bootStatusScreenRemoved && lease())
        restartInVlan(wanted);
    else
        begin(wanted);
}

// After a pause the phone may be in another network. The server of its lease tells, if it is there.
void DhcpAttach::watchLink() {
    const bool isUp = linkState(host().interface()).up;
    // When the link returns, the lease is renewed at once. If the phone has a lease and no event
    // follows within five seconds, a second renewal is sent. That one sets no new deadline, so
    // there is no third until the link has been down again.
    if (m_client && isUp && (!m_linkWasUp || Clock::now() >= m_renewalEnds)) {
        constexpr auto PATIENCE = std::chrono::seconds(5);
        m_renewalEnds = !m_linkWasUp && lease() ? Clock::now() + PATIENCE : NOT_SET;
        m_client->renew();
    }
    m_linkWasUp = isUp;
}

// The kernel gives itself these addresses, from what the routers announce.
void DhcpAttach::watchIPv6() {
    if (!speaksIPv6())
        return;
    std::string address;
    const bool found = getGlobalIPv6Text(address) == 0;
    // Nothing to report if the address is the same, or if there was none before and there is still
    // none.
    if (address == m_ipv6Address || (!found && m_ipv6Address.empty()))
        return;
    m_ipv6Address = found ? address : std::string();
    // Without IPv4 no DHCP client runs, so an empty lease stands for being attached. With both
    // protocols the lease belongs to DHCP: a changed IPv6 address is then reported as Leased if
    // there is a lease, and otherwise not at all.
    if (!speaksIPv4())
        setLease(found ? std::optional(NetLease{}) : std::nullopt);
    if (lease())
        m_listener(NetEvent::Leased);
    else if (!speaksIPv4())
        m_listener(NetEvent::Lost);
}
