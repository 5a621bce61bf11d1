#include "manager/config/network/networkSetup.h"

#include <algorithm>

#include "application/uimgr/services/language/languageDownload.h"
#include "core/eventLog.h"
#include "core/sendToTask.h"
#include "core/startSemaphores.h"
#include "manager/config/INetAttach.h"
#include "manager/config/link/linkServices.h"
#include "manager/config/network/leaseSettings.h"
#include "manager/config/network/savedSettings.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/CDataMgr.h"
#include "manager/resources/texts/textIds.h"

namespace {

// Null when this phone has no way to get an address. It is used until the process ends.
INetAttach* attachment() {
    static INetAttach* const way = makeNetAttach().release();
    return way;
}

void takeNetEvent(NetEvent event) {
    switch (event) {
        case NetEvent::Leased:
            if (const auto lease = attachment()->lease())
                storeLease(*lease);
            semGive(startSemaphores.dhcpLease);
            return;
        case NetEvent::Lost:
            logEvent("The phone has lost its address", 3, 0);
            return forgetLease();
        case NetEvent::Duplicate:
            logEvent("Somebody else uses the address of the phone", 3, 0);
            sendToTask(TASK_CRAFT, mtDUPLICATEADDRESS, 0);
            return;
    }
}

// First in the voice VLAN, which the attachment gives up after the time of its test, then without one.
int secondsToWait() {
    constexpr int WITHOUT_VLAN = 30;
    return CDataMgr::getInstance()->getValue_ushort(eDATA_VLANTEST) + WITHOUT_VLAN;
}

// Without an address the phone starts all the same: the attachment goes on asking.
NetSetupResult getAddress() {
    if (!attachment() || !attachment()->acquire(takeNetEvent)) {
        logEvent("The phone has no network", 3, 0);
        return NetSetupResult::done;
    }
    const int patience = secondsToWait();
    for (int seconds = 0; !attachment()->lease() && !taskStopRequested(); ++seconds) {
        if (seconds == patience) {
            logEvent("No address yet after so many seconds", 3, seconds);
            break;
        }
        const std::string waited = "DHCP: " + std::to_string(seconds) + " secs";
        showBootTexts(std::u16string(waited.begin(), waited.end()), TEXT_STAR_TO_PROGRAM);
        semTake(startSemaphores.dhcpLease, sysClkRateGet());
    }
    return NetSetupResult::done;
}

NetSetupResult startLink() {
    startLinkServices();
    return NetSetupResult::done;
}

NetSetupResult fetchLanguages() {
    downloadLanguageFiles();
    return NetSetupResult::done;
}

NetSetupResult allowOtherScreens() {
    semGive(startSemaphores.networkScreens);
    return NetSetupResult::done;
}

constexpr NetSetupStep STEPS[] = {
    {"packet filter", nullptr},
    {"VPN settings", nullptr},
    {"link services", startLink},
    {"address", getAddress},
    {"packet filter for the address", nullptr},
    {"certificate manager", nullptr},
    {"VPN tunnel", nullptr},
    {"certificate of the 802.1X server", nullptr},
    {"settings of the last start", replaySavedSettings},
    {"download of settings and software", nullptr},
    {"trusted certificates", nullptr},
    {"language files", fetchLanguages},
    {"audio tuning file", nullptr},
    {"alerting", nullptr},
    {"names of servers", nullptr},
    {"end of the VPN set-up", nullptr},
    {"new software", nullptr},
    {"certificate of the phone", nullptr},
    {"other screens", allowOtherScreens},
};

}  // namespace

std::span<const NetSetupStep> networkSteps() {
    return STEPS;
}

NetSetupResult runNetworkSteps(std::span<const NetSetupStep> steps) {
    for (const NetSetupStep& step : steps) {
        if (!step.act)
            continue;
        if (const NetSetupResult result = step.act(); result != NetSetupResult::done) {
            logEventf(5, static_cast<int>(result), "Network set-up ends with: %s", step.name);
            return result;
        }
    }
    return NetSetupResult::done;
}

NetSetupResult IPTnetSet() {
    return runNetworkSteps(networkSteps());
}

void releaseNetwork() {
    if (attachment())
        attachment()->release();
}
