#include "manager/config/network/addressSteps.h"

#include <functional>

#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/net/ipMode.h"
#include "core/text/widenedText.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/link/linkServices.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/setting.h"
#include "manager/data/store/settingText.h"
#include "manager/resources/texts/textIds.h"
#include "platform/host/host.h"
#include "platform/network/interface.h"
#include "platform/network/link.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int TIMEOUT_SECONDS = 30;

bool hasLink() {
    return linkState(host().interface()).up;
}

// Polls `isDone` until it returns true, and updates the boot screen with `status` every second. Both get the elapsed
// time in seconds.
void waitUntil(const std::function<bool(int)>& isDone, const std::function<ScreenText(int)>& status) {
    constexpr int POLLS_PER_SECOND = 10;
    for (int polls = 0; !isDone(polls / POLLS_PER_SECOND); ++polls) {
        if (polls % POLLS_PER_SECOND == 0)
            showBootTexts(status(polls / POLLS_PER_SECOND), TEXT_STAR_TO_PROGRAM);
        if (taskDelay(1000ms / POLLS_PER_SECOND) != 0)
            return;
    }
}

ScreenText addressStatus(int seconds) {
    if (!hasLink())
        return TEXT_NO_ETHERNET;
    if (hasAddressConflict())
        return TEXT_ADDRESS_CONFLICT;
    const bool asksForIPv4 = stackConfiguredTo != IP_MODE_IPV6;
    if (asksForIPv4 && setting<eDATA_NVIPADD>() != 0)
        return TEXT_STARTING;
    std::string text = (asksForIPv4 ? "DHCP: " : "IPv6: ") + std::to_string(seconds) + " secs";
    if (networkInterfaceIsVlan())
        text += ", VLAN " + std::to_string(setting<eDATA_L2QVLAN>());
    return widened(text);
}

// A switch may block a port for half a minute after the link is up, and the phone only asks again some seconds later.
// If another device uses the address, a long wait is useless.
int addressTimeoutSeconds() {
    constexpr int REUSE_SECONDS = 15;
    if (hasAddressConflict())
        return TIMEOUT_SECONDS;
    return 2 * TIMEOUT_SECONDS + (setting<eDATA_NVIPADDDHCP>() != 0 ? REUSE_SECONDS : 0);
}

}  // namespace

NetSetupResult startLink() {
    if (!host().ownsNetwork())
        return NetSetupResult::done;
    startLinkServices();
    waitUntil([](int seconds) { return hasLink() || seconds >= TIMEOUT_SECONDS; },
              [](int seconds) { return seconds < AUTONEGOTIATION_TIME.count() ? TEXT_STARTING : TEXT_NO_ETHERNET; });
    return NetSetupResult::done;
}

NetSetupResult waitForDot1x() {
    if (setting<eDATA_DOT1XWAIT>() != 0)
        waitUntil([](int seconds) { return !dot1xIsPending() || !hasLink() || seconds >= 2 * TIMEOUT_SECONDS; },
                  [](int) { return TEXT_WAITING_FOR_802_1X; });
    return NetSetupResult::done;
}

// Waits for the LLDP response that a switch sends to a new device immediately. Without it the phone would get an
// address in the wrong VLAN, and then have to restart.
NetSetupResult listenForVoiceVlan() {
    constexpr int SECONDS = 3;
    if (host().ownsNetwork())
        waitUntil([](int seconds) { return lldpVlanFlags.voiceVlan || !hasLink() || seconds >= SECONDS; },
                  [](int) { return TEXT_STARTING; });
    return NetSetupResult::done;
}

NetSetupResult getAddress() {
    if (!attachToNetwork()) {
        logFailure("The phone has no network");
        return NetSetupResult::done;
    }
    const bool hadLink = hasLink();  // without a link, startLink has already waited long enough
    // In a VLAN the phone first waits VLANTEST seconds for an address, and then tries untagged frames.
    int vlanSeconds = 0;
    const auto isDone = [&](int seconds) {
        if (networkInterfaceIsVlan())
            vlanSeconds = setting<eDATA_VLANTEST>();
        return isAttached() || !hadLink || seconds >= vlanSeconds + addressTimeoutSeconds();
    };
    waitUntil(isDone, addressStatus);
    if (!isAttached())
        logFailure("The phone starts without an address, and goes on asking for one");
    semTake(bootSemaphores.dhcpLeaseSem, NO_WAIT);  // otherwise the next steps would treat this lease as a new one
    return NetSetupResult::done;
}
