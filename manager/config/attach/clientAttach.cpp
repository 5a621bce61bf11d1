/*
 * Gets the phone's addresses in a task of its own, which runs Client. start() enters a VLAN and
 * creates one source per IP version; update() then drives the sources every 250 ms, tells the
 * listener of changes and publishes the lease for other tasks. Only that task touches the sources:
 * release() just clears bits in m_wantedVersions and waits until m_heldVersions shows the effect.
 * A better VLAN leads to stop() and start() again, or to a restart once the address is in use.
 */
#include "manager/config/attach/clientAttach.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <memory>
#include <utility>

#include "core/log/eventLog.h"
#include "manager/config/attach/dhcpIPv4.h"
#include "manager/config/attach/ipv6Source.h"
#include "manager/config/attach/staticIPv4.h"
#include "manager/config/attach/vlanChoice.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/serviceState.h"
#include "platform/host/host.h"
#include "platform/network/interface.h"
#include "platform/network/ipv4Routes.h"
#include "platform/network/ipv6State.h"
#include "platform/network/link.h"
#include "platform/programs/program.h"

namespace {

constexpr auto UPDATE_INTERVAL = 250ms;

// Only tests whether a server answers. The address that it offers is not configured on the interface.
bool dhcpAnswersOn(const std::string& interface) {
    std::string output;
    // Sends up to three requests two seconds apart, so a silent network costs about six seconds,
    // after which -n makes the program fail. The script /bin/true does nothing with the address.
    return runProgram({"udhcpc", "-f", "-n", "-q", "-t3", "-T2", "-i" + interface, "-s/bin/true"}, output) == 0;
}

bool routerAnswersOn(const std::string& interface, const Deadline& deadline) {
    // The router is looked up before the deadline is tested, so one that has already been found
    // counts even if the time is over.
    while (!defaultRouterIPv6(interface))
        if (deadline.passed() || taskDelay(UPDATE_INTERVAL) != 0)
            return false;
    return true;
}

// Tests another VLAN, while the phone keeps using its own.
bool networkAnswersIn(int vlan) {
    constexpr auto TIMEOUT = 6s;
    const std::string interface = openVlanInterface(host().interface(), vlan);
    if (interface.empty())
        return false;
    const int versions = stackConfiguredTo;
    // Starts before the DHCP test, so both tests share the six seconds. The router's advertisement
    // can arrive while udhcpc is still waiting.
    const Deadline deadline = TIMEOUT;
    allowIPv6(interface, versions & IP_MODE_IPV6);  // the kernel now sends router solicitations
    const bool answers = (versions & IP_MODE_IPV4 && dhcpAnswersOn(interface)) ||
                         (versions & IP_MODE_IPV6 && routerAnswersOn(interface, deadline));
    allowIPv6(interface, false);
    closeVlanInterface(interface);
    return answers;
}

}  // namespace

class ClientAttach::Client {
public:
    Client(ClientAttach& attachment, Listener listener) : m_attachment(attachment), m_listener(std::move(listener)) {}

    int run() {
        start();
        // The addresses are given back by stop() in this same task, after the last update.
        do
            update();
        while (taskDelay(UPDATE_INTERVAL) == 0);
        stop();
        return 0;
    }

private:
    void update() {
        // m_hasLink starts as true, so a source is told of a restored link only after the link has
        // really been seen down.
        const bool hadLink = std::exchange(m_hasLink, linkState(host().interface()).up);
        dropReleased();
        for (AddressSource* source : {m_ipv4.get(), m_ipv6.get()}) {
            if (!source || !m_hasLink)
                continue;
            if (!hadLink)
                source->handleRestoredLink();
            source->update();
        }
        const bool isNew = notify(currentLease());
        // Set after notify(), so that release() does not return before the listener has heard of
        // the smaller lease.
        m_attachment.m_heldVersions = heldVersions();
        reportConflict();
        if (const auto vlan = m_vlan.update({.hasLink = m_hasLink,
                                             .hasAddress = m_notifiedLease.hasAddress(),
                                             .mayFollowSettings = isNew || !bootStatusScreenRemoved,
                                             .hasCallServer = serviceState() >= ServiceState::DISCOVERED}))
            return moveTo(*vlan);
        publish();
    }

    void start() {
        if (!enterVlan(m_vlan.current()) && m_vlan.current() != 0)
            m_vlan.abandonCurrent();
        // Removes addresses that an earlier run has left, or that the kernel has configured automatically.
        for (const std::string& interface : {host().interface(), networkInterfaceName()}) {
            removeIPv4Addresses(interface);
            allowIPv6(interface, false);
        }
        const int versions = m_attachment.m_wantedVersions;
        const bool asksForIPv4 = versions & IP_MODE_IPV4 && !StaticIPv4::isSetUp();
        setSetting<eDATA_DODHCPV4>(asksForIPv4);
        if (asksForIPv4)
            m_ipv4 = std::make_unique<DhcpIPv4>(reuseTime());
        else if (versions & IP_MODE_IPV4)
            m_ipv4 = std::make_unique<StaticIPv4>();
        if (versions & IP_MODE_IPV6)
            m_ipv6 = std::make_unique<IPv6Source>();
    }

    // The last address may only be reused in its own VLAN, and only if there is no other VLAN left to try.
    Deadline reuseTime() const {
        constexpr auto MIN_TIMEOUT = std::chrono::seconds(10);
        const std::chrono::seconds timeout(setting<eDATA_REUSETIME>());  // 0 if the phone waits indefinitely
        if (timeout.count() == 0 || !m_vlan.isLastChoice() || setting<eDATA_NVVLANDHCP>() != m_vlan.current())
            return Deadline::never();
        // The time counts from the start of the client, not of this VLAN, but leaves at least 10
        // seconds for it. With a setting of 60 and a VLAN entered after 55 seconds, the limit is
        // 65 seconds.
        return Deadline::at(std::max(m_start + timeout, Deadline::Clock::now() + MIN_TIMEOUT));
    }

    void stop() {
        // The published lease goes first, so that other tasks no longer get an address that the
        // sources' destructors are about to remove.
        m_attachment.m_lease.set(std::nullopt);
        m_ipv4.reset();
        m_ipv6.reset();
        notify({});
        // Gives the next VLAN its own waiting time in publish().
        m_otherVersionDue = Deadline::never();
    }

    void dropReleased() {
        const int versions = m_attachment.m_wantedVersions;
        if (!(versions & IP_MODE_IPV4))
            m_ipv4.reset();
        if (!(versions & IP_MODE_IPV6))
            m_ipv6.reset();
    }

    int heldVersions() const { return (m_ipv4 ? IP_MODE_IPV4 : 0) | (m_ipv6 ? IP_MODE_IPV6 : 0); }

    NetLease currentLease() const {
        NetLease lease;
        for (const AddressSource* source : {m_ipv4.get(), m_ipv6.get()})
            if (source)
                source->addTo(lease);
        // Options without an address count as no lease, so they do not trigger the listener.
        return lease.hasAddress() ? lease : NetLease{};
    }

    // Notifies the listener of a lease. Returns false if the lease has not changed.
    bool notify(const NetLease& lease) {
        // Compares the whole lease, so a changed option is also reported as Leased.
        if (lease == m_notifiedLease)
            return false;
        m_notifiedLease = lease;
        m_listener(lease.hasAddress() ? NetEvent::Leased : NetEvent::Lost, lease);
        return true;
    }

    void reportConflict() {
        const bool conflict = (m_ipv4 && m_ipv4->hasConflict()) || (m_ipv6 && m_ipv6->hasConflict());
        // Reports only the change from no conflict to conflict. The exchange comes first in the
        // condition so that the end of a conflict is recorded too.
        if (!std::exchange(m_hasConflict, conflict) && conflict)
            m_listener(NetEvent::Duplicate, m_notifiedLease);
    }

    // With IPv4 and IPv6, the first address is held back for a few seconds, since the second one may bring settings.
    void publish() {
        constexpr auto TIMEOUT = std::chrono::seconds(5);
        if (!m_notifiedLease.hasAddress())
            return m_attachment.m_lease.set(std::nullopt);
        if (m_otherVersionDue.isNever())
            m_otherVersionDue = Deadline::in(TIMEOUT);
        // A version without a source is not waited for.
        const bool isComplete =
            (!m_ipv4 || m_notifiedLease.address != 0) && (!m_ipv6 || !m_notifiedLease.address6.empty());
        // Once a lease is published, later changes go out at once. Otherwise a lone IPv4 address
        // waits until IPv6 has one too, or until 5 seconds have passed.
        if (isComplete || m_otherVersionDue.passed() || m_attachment.lease())
            m_attachment.m_lease.set(m_notifiedLease);
    }

    void moveTo(int vlan) {
        // Other tasks already use the current address, so only a restart can change it.
        if (bootStatusScreenRemoved && m_attachment.lease()) {
            // update() keeps running until the restart and may ask for the move again; the flag
            // lets only the first request through.
            if (!std::exchange(m_isRestarting, true))
                restartInVlan(vlan);
            return;
        }
        // The sources must release their addresses while the phone is still in the old VLAN, so
        // this comes before start().
        stop();
        start();
    }

    ClientAttach& m_attachment;
    const Listener m_listener;
    const Deadline::Clock::time_point m_start = Deadline::Clock::now();
    VlanChoice m_vlan{networkAnswersIn};
    std::unique_ptr<AddressSource> m_ipv4, m_ipv6;
    NetLease m_notifiedLease;
    bool m_hasLink = true;
    bool m_hasConflict = false;
    bool m_isRestarting = false;
    Deadline m_otherVersionDue = Deadline::never();
};

bool ClientAttach::acquire(Listener listener) {
    if (m_task.isRunning())
        return true;
    if (!startInterface(host().interface())) {
        logFailure("No network interface %s: %s", host().interface().c_str(), std::strerror(errno));
        return false;
    }
    // Both are set before the task starts: start() reads the wanted versions, and a release() that
    // follows at once must find the held ones set in order to wait.
    m_wantedVersions = m_heldVersions = stackConfiguredTo.load();
    // The client keeps a reference to this object, which must therefore outlive the task.
    return m_task.start([this, listener = std::move(listener)] { return Client(*this, listener).run(); });
}

void ClientAttach::release(IpMode versions) {
    // With both versions wanted, releasing IPv4 leaves the IPv6 bit and goes on to the wait below;
    // releasing IPv6 as well leaves 0 and stops the task.
    if ((m_wantedVersions &= ~versions) == 0)
        return m_task.stop();
    // Waits for the task's next update() to drop the source. The listener must not call this for
    // one of two versions, because it runs in the very task that has to clear the bits.
    while (m_task.isRunning() && (m_heldVersions & versions) && taskDelay(UPDATE_INTERVAL) == 0) {
    }
}
