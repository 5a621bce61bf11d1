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
#include "manager/ras/registration/rasDelegates.h"
#include "manager/vpn/control/vpnApp.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/tasks/taskLib.h"

namespace {

// Marker files, one for each reason to restart for a late server. While a marker exists, the phone does not restart for
// that reason again; it is deleted when a start has found the server in time. Otherwise the phone might restart
// indefinitely, for example if two servers have different scripts, and one of them is late at every start.
MachinePath settingsMarker() {
    return phonePath("/VelorDir/nvdata/lateNetwork");
}
MachinePath firstServerMarker() {
    return phonePath("/VelorDir/nvdata/lateFirstServer");
}
MachinePath softwareMarker() {
    return phonePath("/VelorDir/nvdata/lateSoftware");
}

bool waitsForDhcp() {
    if (!host().ownsNetwork() || setting<eDATA_NVIPADD>() != 0)
        return false;
    return stackConfiguredTo == IP_MODE_IPV6 ? !dhcpV6HasLease() : !dhcpHasLease();
}

// Returns false if the site has no file server, and so nothing is missing. This is only certain if DHCP has answered
// and the phone has never had scripts.
bool mayHaveFileServer() {
    return !setting<eDATA_TLSSRVR>().isEmpty() || !setting<eDATA_HTTPSRVR>().isEmpty() || waitsForDhcp() ||
           hasKeptScripts();
}

void restartOnce(const MachinePath& marker, const char* reason) {
    if (access(marker.c_str(), F_OK) == 0)
        return;
    if (atomicWrite(marker, ""))
        rebootBetweenCalls(reason);
    else
        logFailure("The phone does not restart, since that cannot be noted. %s", reason);
}

// Fetches the files that were not available during startup. A new audio tuning applies from the next call on. Returns
// true if new software has been installed.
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

// Returns true if the phone needs nothing more from the file server.
bool hasAllFiles() {
    return CKestrelUpgrade::getInstance().settings() == CKestrelUpgrade::Settings::arrived || !mayHaveFileServer();
}

// Returns true if the phone needs nothing more from the file server, or is about to restart.
bool catchUpWithFileServer() {
    for (CServerList* servers : {&setting<eDATA_TLSSRVR>(), &setting<eDATA_HTTPSRVR>()})
        servers->resolveDNS(Deadline::never(), CServerList::Names::ALL);
    const MachinePath marker = settingsAreMissing() ? settingsMarker() : firstServerMarker();
    const CKestrelUpgrade::LateScripts found = CKestrelUpgrade::getInstance().fetchLateScripts();
    if (found == CKestrelUpgrade::LateScripts::changed) {
        restartOnce(marker, "The file server has come after the start, and has other settings for the phone");
        return true;
    }
    if (found == CKestrelUpgrade::LateScripts::unchanged && fetchFiles()) {
        restartOnce(softwareMarker(), "New software has been installed");
        return true;
    }
    return hasAllFiles();
}

// The phone only sends to these servers and gets no answers, so it cannot notice that their addresses have changed. It
// looks up their names regularly instead.
void refreshSilentServers() {
    for (CServerList* servers : {&setting<eDATA_LOGSRVR>(), &setting<eDATA_SNMPADD>()})
        servers->resolveDNS(Deadline::never(), CServerList::Names::ALL);
    applySnmpSettings();
}

// A server may return errors for days, and all phones of a site ask it. So the interval grows, up to ten minutes.
Deadline nextPoll(Deadline::Clock::time_point start) {
    constexpr int FRACTION = 10;
    constexpr Deadline::Clock::duration MAX_INTERVAL = 10min;
    return Deadline(std::min((Deadline::Clock::now() - start) / FRACTION, MAX_INTERVAL));
}

}  // namespace

bool settingsAreMissing() {
    using enum CKestrelUpgrade::Settings;
    const CKestrelUpgrade::Settings settings = CKestrelUpgrade::getInstance().settings();
    return !FastMode::getInstance().isFast() && (settings == notAsked || settings == incomplete) && mayHaveFileServer();
}

void catchUpWithLateServers() {
    constexpr auto POLL_INTERVAL = 30s;
    const auto start = Deadline::Clock::now();
    Deadline nextFileServerPoll = 0s;
    CVPNApp& vpn = CVPNApp::GetInstance();
    if (!settingsAreMissing() && !vpn.lacksDhcpOptions())
        std::remove(settingsMarker().c_str());
    if (!CKestrelUpgrade::getInstance().hasSkippedServer())
        std::remove(firstServerMarker().c_str());
    if (hasAllFiles())
        std::remove(softwareMarker().c_str());
    bool isComplete = FastMode::getInstance().isFast() || hasAllFiles();
    while (taskDelay(POLL_INTERVAL) == 0) {
        if (!isAttached())
            continue;
        if (vpn.lacksDhcpOptions()) {
            vpn.requestDhcpOptions();
            if (!vpn.lacksDhcpOptions()) {  // the options may have named another file server
                CKestrelUpgrade::getInstance().Init();
                isComplete = false;
            }
        }
        lookUpServerNames(Deadline::never());
        if (!nextFileServerPoll.passed())
            continue;
        refreshSilentServers();
        isComplete = isComplete || catchUpWithFileServer();
        if (!settingsAreMissing() && PKCS12_IsAwaited())
            PKCS12_DnldAwaitedFile(isUserBusy);
        nextFileServerPoll = nextPoll(start);
    }
}
