#include "manager/config/network/lateServers.h"

#include <unistd.h>

#include <cstdio>

#include "application/53xx/phone/callMgr.h"
#include "core/log/eventLog.h"
#include "core/net/ipMode.h"
#include "core/process/fastMode.h"
#include "core/process/reboot.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/certmgmt/download/pkcs12Download.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "manager/config/network/certificateSteps.h"
#include "manager/config/network/provisioningSteps.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/upgradeAdaptor.h"
#include "manager/provisioning/keptSettings.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/registration/rasQuestions.h"
#include "manager/vpn/control/vpnApp.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/tasks/taskLib.h"

namespace {

// Of the restart. It lasts until a start has its settings.
MachinePath restartMark() {
    return phonePath("/VelorDir/nvdata/lateNetwork");
}

bool waitsForDhcp() {
    if (!host().ownsNetwork() || setting<eDATA_NVIPADD>() != 0)
        return false;
    return stackConfiguredTo == IP_MODE_IPV6 ? !dhcpV6HasLease() : !dhcpHasLease();
}

// Without one nothing is missing: DHCP says all that there is. But it has to answer first, and a phone that has had
// scripts does not believe that there are none.
bool mayHaveFileServer() {
    return !setting<eDATA_TLSSRVR>().isEmpty() || !setting<eDATA_HTTPSRVR>().isEmpty() || waitsForDhcp() ||
           !areKept({});
}

void restartOnce() {
    if (access(restartMark().c_str(), F_OK) == 0)
        return;
    if (atomicWrite(restartMark(), ""))
        rebootBetweenCalls("The file server has come after the start, and has other settings for the phone");
    else  // it might restart again and again
        logFailure("The phone does without new settings: its restart cannot be noted");
}

// As the start would have, had the server been there. A tuning is heard from the next call on.
void fetchFiles() {
    for (const auto fetch :
         {fetchTrustedCertificates, fetchLanguages, fetchScreenSaver, loadTuningPatch, getSiteCertificates})
        fetch();
    audioAdaptor().InitializeAudioResources();
}

bool isUserBusy() {
    return !CCallMgr::calls().AllCallsIdle() || CLoginScreen1::isBeingFilledIn();
}

// Answers whether there is nothing left to ask. A file that never comes whole is not fetched for ever.
bool knowsLateSettings(int& answers) {
    constexpr int MOST_ANSWERS = 5;
    using enum CKestrelUpgrade::Found;
    CKestrelUpgrade& adaptor = CKestrelUpgrade::getInstance();
    const CKestrelUpgrade::Found found = adaptor.lookForScripts();
    if (found == nothing)
        return !mayHaveFileServer();
    if (found == others)
        restartOnce();
    else
        fetchFiles();
    return !adaptor.hasLostFile() || ++answers == MOST_ANSWERS;
}

}  // namespace

bool settingsAreMissing() {
    return !FastMode::getInstance().isFast() && CKestrelUpgrade::getInstance().settingsAreLost() && mayHaveFileServer();
}

void catchUpWithLateServers() {
    constexpr auto BETWEEN_LOOKS = 30s;
    CVPNApp& vpn = CVPNApp::GetInstance();
    bool isComplete = !settingsAreMissing();
    if (isComplete && !vpn.missesOptions())
        std::remove(restartMark().c_str());
    isComplete = isComplete && !CKestrelUpgrade::getInstance().hasLostFile();
    int answers = 0;
    while (!isComplete || serverNamesAreUnknown() || trustedCertificatesAreAwaited() || PKCS12_IsAwaited() ||
           vpn.missesOptions()) {
        if (taskDelay(BETWEEN_LOOKS) != 0)
            return;
        if (!isAttached())
            continue;
        if (vpn.missesOptions()) {
            vpn.askForOptions();
            isComplete = isComplete && vpn.missesOptions();  // or else they may have named a file server
        }
        lookUpServerNames(Deadline::never());
        applySnmpSettings();
        isComplete = isComplete || knowsLateSettings(answers);
        if (isComplete && trustedCertificatesAreAwaited())
            fetchTrustedCertificates();
        if (isComplete && PKCS12_IsAwaited())
            PKCS12_DnldAwaitedFile(isUserBusy);
    }
}
