#include "manager/config/attach/phoneAttachment.h"

#include <atomic>
#include <utility>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/craft.h"
#include "core/net/ipv6Address.h"
#include "core/process/reboot.h"
#include "manager/config/attach/adoptAttach.h"
#include "manager/config/attach/clientAttach.h"
#include "manager/config/attach/leaseSettings.h"
#include "manager/config/attach/tunnelAddress.h"
#include "manager/config/dhcp/dhcpInform.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/setting.h"
#include "manager/maint/filter/filterManager.h"
#include "manager/resources/texts/textIds.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

std::atomic<bool> conflict{false};

INetAttach& attachment() {
    // Never deleted, since other tasks use it until the process ends.
    static INetAttach* const instance =
        host().ownsNetwork() ? static_cast<INetAttach*>(new ClientAttach) : new AdoptAttach;
    return *instance;
}

// The listener of the attachment: updates the settings and the log, and notifies the user and the other tasks.
class AttachmentListener {
public:
    // Clears the addresses in the settings. At startup these are the manually configured ones, which another device may
    // be using.
    void reset() {
        m_lastKnown = {};
        storeLease({}, {});
    }

    void operator()(NetEvent event, const NetLease& lease) {
        if (event == NetEvent::Duplicate)
            return reportConflict(lease);
        logAddresses(lease);
        m_lastKnown = storeLease(lease, m_lastKnown);
        FilterManager_CacheIP();
        m_previous = lease;
        restartIfMoved(lease);
        conflict = false;
        if (lease.hasAddress())
            removeStatusAppScreenMsg(m_screen);
        else if (bootStatusScreenRemoved)
            showProblem(nameOfAddressSource());
        if (event == NetEvent::Leased)
            semGive(bootSemaphores.dhcpLeaseSem);
    }

private:
    void logAddresses(const NetLease& lease) const {
        if (!lease.hasAddress())
            logWarning("The phone has no address any more");
        if (lease.address != m_previous.address && lease.address != 0)
            logInfo("The phone has the address %s", ipv4Text(lease.address).c_str());
        if (lease.address6 != m_previous.address6 && !lease.address6.empty())
            logInfo("The phone has the address %s", lease.address6.c_str());
    }

    // After startup the phone must restart to change its address, because the call server and all sockets use the old
    // one. Link-local IPv6 addresses are ignored.
    void restartIfMoved(const NetLease& lease) {
        // Stores a new address, and returns whether it differs from the previous one. Ignores the loss of an address.
        const auto replaces = [](auto& known, const auto& current) {
            const std::remove_cvref_t<decltype(current)> none{};
            const auto previous = current == none ? known : std::exchange(known, current);
            return previous != none && previous != known;
        };
        const bool movedIPv4 = replaces(m_lastAddress, lease.address);
        const bool movedIPv6 = !lease.address6.starts_with("fe80:") && replaces(m_lastAddress6, lease.address6);
        const bool isOnlyOutside = usesTunnelAddress();  // other tasks only use the address inside the tunnel
        if (movedIPv4 && isOnlyOutside)
            outsideAddressChanged();
        if (((movedIPv4 && !isOnlyOutside) || movedIPv6) && bootStatusScreenRemoved)
            rebootBetweenCalls("The phone has got another address");
    }

    void reportConflict(const NetLease& lease) {
        logFailure("Somebody else uses the address of the phone");
        sendToTask(TASK_CRAFT, ADDRESS_IS_TAKEN);
        if (lease.hasAddress())  // the phone still has an address of the other IP version
            return;
        conflict = true;
        showProblem(TEXT_ADDRESS_CONFLICT);
    }

    void showProblem(const ScreenText& problem) {
        m_screen->setStartupScreen(true);
        m_screen->setLine(0, problem);
        m_screen->setLine(1, TEXT_WAITING);
        displayStatusAppScreenMsg(m_screen, ScreenPriority::login);  // below the boot screen, which shows the same
    }

    NetLease m_previous;
    NetLease m_lastKnown;  // for storeLease(); empty when network setup starts
    // The last addresses. They keep their values while the phone has no address.
    uint32_t m_lastAddress = 0;
    std::string m_lastAddress6;
    StatusScreenPointer m_screen = std::make_shared<CStatusAppScreen>();
};

}  // namespace

bool attachToNetwork() {
    static NeverDestroyed<AttachmentListener> listener;
    if (!isAttached())
        listener->reset();
    return attachment().acquire(std::ref(*listener));
}

bool isAttached() {
    return attachment().lease().has_value();
}

std::u16string nameOfAddressSource() {
    return stackConfiguredTo == IP_MODE_IPV6 ? u"IPv6" : u"DHCP";
}

bool hasAddressConflict() {
    return conflict;
}

void dhcpReleaseReset() {
    if (dhcpHasLease() || !host().ownsNetwork())
        attachment().release(IP_MODE_IPV4);
}

void dhcpV6ReleaseReset() {
    if (dhcpV6HasLease())
        attachment().release(IP_MODE_IPV6);
    dhcpV6RemoveLeases();
}

void releaseNetwork() {
    attachment().release(IP_MODE_DUAL);
}

int dhcpInformSend(const std::string& server) {
    constexpr auto TIMEOUT = 5s;
    const auto address = parseIPv4(server);
    const uint32_t ownAddress = setting<eDATA_IPADD>();
    if (!host().ownsNetwork() || !address || ownAddress == 0)
        return -1;
    const int siteOption = setting<eDATA_NVSSON>();
    const auto answer = requestDhcpInformation(*address, ownAddress, siteOption, TIMEOUT);
    if (!answer)
        return -1;
    useTunnelDhcpOptions(*answer);
    return 0;
}
