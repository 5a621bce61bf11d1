#include "manager/config/network/lateServers.h"

#include <unistd.h>

#include <algorithm>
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
#include "manager/provisioning/upgrade/softwareUpgrade.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/registration/rasQuestions.h"
#include "manager/vpn/control/vpnApp.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/tasks/taskLib.h"

namespace {

// Of a restart for what has come late. No other one follows until a start had that from the beginning: two servers may
// have different scripts, and each start may be too early for the same one.
MachinePath settingsMark() {
    return phonePath("/VelorDir/nvdata/lateNetwork");
}
MachinePath firstServerMark() {
    return phonePath("/VelorDir/nvdata/lateFirstServer");
}
MachinePath softwareMark() {
    return phonePath("/VelorDir/nvdata/lateSoftware");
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
           haveKeptScripts();
}

void restartOnce(const MachinePath& mark, const char* reason) {
    if (access(mark.c_str(), F_OK) == 0)
        return;
    if (atomicWrite(mark, ""))
        rebootBetweenCalls(reason);
    else
        logFailure("The phone does not restart, since that cannot be noted. %s", reason);
}

// As the start would have, had the server been there. A tuning is heard from the next call on. Answers whether the
// phone has new software.
bool fetchFiles() {
    for (const auto fetch :
         {fetchTrustedCertificates, fetchLanguages, fetchScreenSaver, loadTuningPatch, getSiteCertificates})
        fetch();
    audioAdaptor().InitializeAudioResources();
    return CheckNewImage() == ImageResult::installed;
}

bool isUserBusy() {
    return !CCallMgr::calls().AllCallsIdle() || CLoginScreen1::isBeingFilledIn();
}

// Whether the file server has nothing left to tell.
bool hasAllFiles() {
    return CKestrelUpgrade::getInstance().settings() == CKestrelUpgrade::Settings::arrived || !mayHaveFileServer();
}

// The same, or the phone is about to restart.
bool catchUpWithFileServer() {
    for (CServerList* servers : {&setting<eDATA_TLSSRVR>(), &setting<eDATA_HTTPSRVR>()})
        servers->resolveDNS(Deadline::never(), CServerList::Names::ALL);
    const MachinePath mark = settingsAreMissing() ? settingsMark() : firstServerMark();
    const CKestrelUpgrade::Found found = CKestrelUpgrade::getInstance().lookForScripts();
    if (found == CKestrelUpgrade::Found::others) {
        restartOnce(mark, "The file server has come after the start, and has other settings for the phone");
        return true;
    }
    if (found == CKestrelUpgrade::Found::theSame && fetchFiles()) {
        restartOnce(softwareMark(), "New software has been installed");
        return true;
    }
    return hasAllFiles();
}

// Nothing else would tell the phone that they have moved, or that a name server was wrong about them.
void followSilentServers() {
    for (CServerList* servers : {&setting<eDATA_LOGSRVR>(), &setting<eDATA_SNMPADD>()})
        servers->resolveDNS(Deadline::never(), CServerList::Names::ALL);
    applySnmpSettings();
}

// All phones of a site ask a server that answers wrongly, perhaps for days: the longer it does, the more rarely.
Deadline nextQuestion(Deadline::Clock::time_point start) {
    constexpr int PART = 10;
    constexpr Deadline::Clock::duration LONGEST = 10min;
    return Deadline(std::min((Deadline::Clock::now() - start) / PART, LONGEST));
}

}  // namespace

bool settingsAreMissing() {
    using enum CKestrelUpgrade::Settings;
    const CKestrelUpgrade::Settings settings = CKestrelUpgrade::getInstance().settings();
    return !FastMode::getInstance().isFast() && (settings == notAsked || settings == lost) && mayHaveFileServer();
}

void catchUpWithLateServers() {
    constexpr auto BETWEEN_LOOKS = 30s;
    const auto start = Deadline::Clock::now();
    Deadline mayAskAgain = 0s;
    CVPNApp& vpn = CVPNApp::GetInstance();
    if (!settingsAreMissing() && !vpn.missesOptions())
        std::remove(settingsMark().c_str());
    if (!CKestrelUpgrade::getInstance().hasPassedOver())
        std::remove(firstServerMark().c_str());
    if (hasAllFiles())
        std::remove(softwareMark().c_str());
    bool isComplete = FastMode::getInstance().isFast() || hasAllFiles();
    while (taskDelay(BETWEEN_LOOKS) == 0) {
        if (!isAttached())
            continue;
        if (vpn.missesOptions()) {
            vpn.askForOptions();
            if (!vpn.missesOptions()) {  // they may have named another file server
                CKestrelUpgrade::getInstance().Init();
                isComplete = false;
            }
        }
        lookUpServerNames(Deadline::never());
        if (!mayAskAgain.passed())
            continue;
        followSilentServers();
        isComplete = isComplete || catchUpWithFileServer();
        if (!settingsAreMissing() && PKCS12_IsAwaited())
            PKCS12_DnldAwaitedFile(isUserBusy);
        mayAskAgain = nextQuestion(start);
    }
}
