/*
 * Works through a table of steps from top to bottom until one returns something other than done.
 * runSteps passes each result through withinLimit, which counts the requests to begin again or
 * restart and may change them. IPTnetSet repeats the whole table after softReset or tryAgain, and
 * takes down the tunnel and the network between two runs. A step therefore has to cope with being
 * run several times in one start.
 */
#include "manager/config/network/networkSetup.h"

#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/dhcp/softResets.h"
#include "manager/config/network/addressSteps.h"
#include "manager/config/network/certificateSteps.h"
#include "manager/config/network/ipModeChoice.h"
#include "manager/config/network/provisioningSteps.h"
#include "manager/config/network/savedSettings.h"
#include "manager/config/network/vpnSteps.h"
#include "manager/data/dataMgr.h"
#include "manager/maint/filter/filterManager.h"
#include "platform/tasks/taskLib.h"

namespace {

NetSetupResult applyAlerting() {
    alerterApplyAudioAlertingSystem();
    return NetSetupResult::done;
}

NetSetupResult setFixedFilterRules() {
    // A DHCP server may answer by broadcast while the client has no address yet, so the rule for
    // this port is set before the link starts.
    constexpr uint16_t DHCP_CLIENT_PORT = 68;
    FilterManager_SetStatRules();
    FilterManager_AddIpBroadcastFilterPort(DHCP_CLIENT_PORT);
    return NetSetupResult::done;
}

NetSetupResult setFilterRulesFromSettings() {
    FilterManager_SetDynRules();
    return NetSetupResult::done;
}

// clang-format off
constexpr NetSetupStep STEPS[] = {
    {"fixed rules of the packet filter", setFixedFilterRules},
    {"VPN settings", loadVpnSettings},
    {"certificate store", loadCertificates},  // before 802.1X, which needs it
    {"link", startLink},
    {"802.1X", waitForDot1x},
    {"voice VLAN", listenForVoiceVlan},
    {"address", getAddress},
    {"VPN tunnel", buildVpnTunnel},
    {"certificates of 802.1X", checkDot1xServer},
    {"certificates of the VPN", checkVpnGateway},
    {"name servers", useNameServersOfLastRegistration},
    {"settings of the last start", replaySavedSettings},
    {"download of settings", downloadAndProcessConfigFile},
    {"settings of the last registration", useSettingsOfLastRegistration},
    {"trusted certificates", fetchTrustedCertificates},
    {"packet filter of the settings", setFilterRulesFromSettings},
    {"language files", fetchLanguages},
    {"screen-saver picture", fetchScreenSaver},
    {"audio tuning file", loadTuningPatch},
    {"alerting", applyAlerting},
    {"names of servers", resolveServerListNames},
    {"end of the VPN set-up", keepVpnTunnel},
    {"new software", installNewSoftware},
    {"certificate of the phone", getOwnCertificate},
    {"certificates of the site", getSiteCertificates},
    {"link as the settings want it", applyLinkSettings},  // last: EAP-TLS needs the phone's certificate
};
// clang-format on

// Scripts append to these lists, so the lists must be empty before the scripts run again.
void clearFeatureLists() {
    for (const DATA_TAG list : {eDATA_DIALFEATURES, eDATA_IDLEFEATURES, eDATA_RINGBKFEATURES, eDATA_TALKFEATURES})
        CDataMgr::getInstance()->reset(list);
}

// Results other than softReset and restart pass uncounted. With counts 1 to 30 the result stays as
// it is; at 31 even a softReset becomes a restart; from 32 on it becomes done, and runSteps goes
// on with the next step.
NetSetupResult withinLimit(NetSetupResult result) {
    constexpr int MAX_RESETS = 30;
    if (result != NetSetupResult::softReset && result != NetSetupResult::restart)
        return result;
    const int count = countSoftReset();
    if (count <= MAX_RESETS)
        return result;
    logFailure("Network set-up is asked to begin again too often (%d)", count);
    return count == MAX_RESETS + 1 ? NetSetupResult::restart : NetSetupResult::done;
}

NetSetupResult runSteps(std::span<const NetSetupStep> steps) {
    for (const NetSetupStep& step : steps) {
        // The limit applies before the comparison, so a softReset that was turned into done does
        // not end the run.
        if (const NetSetupResult result = withinLimit(step.run()); result != NetSetupResult::done) {
            logNotice("Network set-up ends with: %s (%d)", step.name, static_cast<int>(result));
            return result;
        }
    }
    return NetSetupResult::done;
}

}  // namespace

// The table has static storage, so the span stays valid for as long as the program runs.
std::span<const NetSetupStep> networkSteps() {
    return STEPS;
}

NetSetupResult IPTnetSet(std::span<const NetSetupStep> steps) {
    NetSetupResult result;
    // The first run starts without the clean-up below. Both failed and restart leave the loop, and
    // so does done.
    while ((result = runSteps(steps)) == NetSetupResult::softReset || result == NetSetupResult::tryAgain) {
        endVpnTunnel();  // first, while the phone can still reach the gateway
        releaseNetwork();
        // The steps of the last run may have changed the settings for IPv6, DHCP or the VPN, on
        // which the mode depends.
        decideTheModeOfOperation();
        clearFeatureLists();
    }
    // Given once and for every result, so that a task waiting for it also gets on after a failed
    // set-up.
    semGive(bootSemaphores.networkScreensOver);
    return result;
}
