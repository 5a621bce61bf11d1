#include "manager/vpn/control/tunnelKeeper.h"

#include <set>

#include "application/53xx/phone/display/serverClock.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/ras/rasComm.h"
#include "manager/vpn/control/screens/vpnPages.h"
#include "manager/vpn/control/screens/vpnPrompts.h"
#include "manager/vpn/ike/ike.h"
#include "manager/vpn/log/vpnLog.h"
#include "manager/vpn/log/vpnLogFile.h"
#include "manager/vpn/settings/failoverFile.h"
#include "manager/vpn/settings/knownTime.h"

namespace {

VpnTunnel& tunnel() {
    return VpnTunnel::instance();
}

// Without any no test is needed to know that the tunnel is dead. Some gateways carry only a part of the networks.
bool hasKeys() {
    return tunnel().sas.hasSas(tunnel().gateway());
}

// The one in use, to which another may have redirected the phone, and those of the settings in their order.
std::vector<uint32_t> gatewaysWith(TunnelKeeper::Present place) {
    std::vector<uint32_t> gateways = CVPNApp::GetInstance().gateways();
    const uint32_t present = tunnel().gateway();
    std::erase(gateways, present);
    gateways.insert(place == TunnelKeeper::Present::first ? gateways.begin() : gateways.end(), present);
    return gateways;
}

bool hasOtherGateways() {
    return gatewaysWith(TunnelKeeper::Present::first).size() > 1;
}

// Nobody is asked for a password because the line was cut for a moment.
bool mayTurnToOthers() {
    const VpnSettings settings = GetVPNConfig();
    const bool needsNobody = !VPNXauthUserNeeded(settings) || !settings.password.empty();
    return needsNobody && (hasOtherGateways() || settings.hasNamedGateway());
}

constexpr std::chrono::seconds WITH_ONE_GATEWAY = 900s, WITH_OTHERS = 300s;

// A restart may help, but not where somebody would then have to type the password: the line may be off for a night.
Deadline patience() {
    const VpnSettings settings = GetVPNConfig();
    if (VPNXauthUserNeeded(settings) && settings.passwordKind != VpnPassword::kept)
        return WAIT_FOREVER;
    return hasOtherGateways() ? WITH_OTHERS : WITH_ONE_GATEWAY;
}

// After a failed try; none: another one may help.
const char* reasonToRestart(VpnSettings& settings, VpnProgress& progress, const Deadline& deadline) {
    constexpr auto BETWEEN_TRIES = 1s, AFTER_A_REFUSAL = 10s;
    const auto error = vpn_last_error();
    if (error == VpnError::wrongUser) {
        const VpnProgress::Pause pause(progress);
        if (!showVpnPages(VpnPage::wrongUser))  // a restart would only be another try
            return "Failed to build IKE Sas";
        if (vpn_last_error())  // the user is there
            settings.password.clear();
        return nullptr;
    }
    const bool isSilent = error == VpnError::noPhase1Response || error == VpnError::ikeNotStarted;
    if (isSilent || (hasOtherGateways() && !vpn_needs_user())) {
        const auto pause = isSilent ? BETWEEN_TRIES : AFTER_A_REFUSAL;
        return deadline.passed() || taskDelay(pause) != 0 ? "Failed to Resetup tunnel" : nullptr;
    }
    return error == VpnError::noPhase2Response ? "Failed to build IPsec Sas" : "Failed to build IKE Sas";
}

}  // namespace

// It lives as long as the process.
TunnelKeeper& TunnelKeeper::instance() {
    static TunnelKeeper& keeper = *new TunnelKeeper;
    return keeper;
}

void TunnelKeeper::begin() {
    tunnel().beginService();
    m_address = tunnel().hook.facts().virtualAddress;
    tunnel().news.giveTo([this](const IkeNews::News& news) { hearIke(news); });
    tunnel().hook.onEveryMinute([this] { everyMinute(); });
}

// --- The call server ---

bool TunnelKeeper::noteLostServer() {
    if (m_isWorking)
        return true;
    if (m_isRestarting || !CVPNApp::GetInstance().isLoaded() || !tunnel().isUp() || !m_watch.isLookDue(hasKeys()))
        return false;
    startWork(Work::mend);
    return true;
}

// IKE still speaks from the old address, whether somebody is logged in or not.
void TunnelKeeper::noteMove() {
    if (tunnel().isInService() && tunnel().isUp())
        startWork(Work::move);
}

bool TunnelKeeper::takeForcedLogin() {
    constexpr uint32_t SOON_AFTER_THE_START = 180 * 100;  // in ticks
    return takeRebootFailoverInfo() && tickGet() < SOON_AFTER_THE_START;
}

// --- The work, which waits for gateway and user ---

void TunnelKeeper::startWork(Work work) {
    if (m_isRestarting || m_isWorking.exchange(true))
        return;
    m_task.stop();  // the last one has done its work, but may still be on its way out
    const bool isStarted = m_task.start([this, work] {
        doWork(work);
        m_isWorking = false;
        return 0;
    });
    if (!isStarted)
        m_isWorking = false;
}

void TunnelKeeper::doWork(Work work) {
    switch (work) {
        case Work::mend:
            return HandleSAP();
        case Work::turnToOthers:
            return leaveSilentGateway();
        case Work::move:
            return followMove();
        case Work::sleep:
            return tSleepMode();
    }
}

void TunnelKeeper::HandleSAP() {
    constexpr auto FOR_THE_SERVER = 2s;  // to answer after all
    if (taskDelay(FOR_THE_SERVER) != 0 || !m_watch.isStillDue(hasKeys()))
        return;
    vpnWarning("Lost contact with GK, Trying to Refresh VPN Configuration");
    if (!hasKeys() || !isTunnelAlive())
        ReSetupVPNTunnel(Present::first);
}

// A call can only go on with the same one, so that gets another chance.
void TunnelKeeper::leaveSilentGateway() {
    if (isTunnelAlive())
        vpn_clear_last_errors();  // it is silent about keys alone
    else
        ReSetupVPNTunnel(isCallUp() ? Present::first : Present::last);
}

// A call ends with its addresses, but may go on for as long as the old ones are of use.
void TunnelKeeper::followMove() {
    constexpr auto BETWEEN_LOOKS = 1s;
    while (isCallUp() && hasKeys() && isTunnelAlive())
        if (taskDelay(BETWEEN_LOOKS) != 0)
            return;
    ReSetupVPNTunnel(Present::first);
}

// Whoever refuses what the last gateway has taken is not asked again: that one may soon be back, and the user's account
// must not be locked.
void TunnelKeeper::ReSetupVPNTunnel(Present place) {
    Deadline deadline = patience();
    vpnInformation("Tunnel setup started");
    m_failovers++;
    VpnProgress progress;
    VpnSettings settings = GetVPNConfig();
    std::set<uint32_t> refusing;
    for (;; place = Present::first) {
        std::vector<uint32_t> gateways = gatewaysWith(place);
        std::erase_if(gateways, [&](uint32_t gateway) { return refusing.contains(gateway); });
        if (buildAgain(gateways, settings, progress))
            return;
        const bool isRefused = vpn_needs_user() && tunnel().isStranger(tunnel().asked());
        if (isRefused && refusing.insert(tunnel().asked()).second) {
            deadline = earlier(deadline, WITH_OTHERS);  // after the restart the user may type another password
            continue;
        }
        if (const char* reason = reasonToRestart(settings, progress, deadline))
            return RestartPhone(reason);
        CVPNApp::GetInstance().lookUpGatewaysAgain();
    }
}

// A server may be silent although the tunnel is well.
bool TunnelKeeper::isTunnelAlive() {
    constexpr int PROBES = 4;
    const IpsecStats before = ipsec_get_stats();
    return tunnel().hook.TunnelLoopbackCheck(PROBES) ||
           ipsec_get_stats()[IpsecCounter::received] != before[IpsecCounter::received];
}

// False: the reason is among the last errors.
bool TunnelKeeper::buildAgain(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress) {
    const bool wouldBeRefused = !settings.password.empty() && !ike_may_log_in();
    tunnel().endKeys();
    if (wouldBeRefused) {
        vpnSetLastError(VpnError::wrongUser, "VPNAPP");
        return false;
    }
    if (!VpnCredentials(settings, progress).ensure() ||
        !CVPNApp::GetInstance().tryGateways(gateways, settings, progress))
        return false;
    followNewAddress();
    {
        const VpnProgress::Pause pause(progress);
        CVPNApp::GetInstance().CheckVpnOcsp();  // after which it may be another tunnel
    }
    followNewAddress();
    begin();
    return true;
}

// At once: the phone would else register by itself, and be told that its extension is in use.
void TunnelKeeper::followNewAddress() {
    const uint32_t address = tunnel().hook.facts().virtualAddress;
    if (m_address.exchange(address) != address)
        CRASComm::getInstance()->onNewAddress(m_watch.mayForceLogin());
}

void TunnelKeeper::RestartPhone(const char* reason) {
    if (m_isRestarting.exchange(true))
        return;
    if (m_address != 0 && m_watch.mayForceLogin())
        SetRebootFailoverInfoInRAM(m_address);
    rebootInTask(reason);
}

// --- Sleep ---

void TunnelKeeper::StartSleepModeTask() {
    if (tunnel().isUp())
        startWork(Work::sleep);
}

void TunnelKeeper::tSleepMode() {
    tunnel().takeDown();
    borrowBootStatusScreen();
    if (!showVpnPages(VpnPage::asleep))
        return;
    VpnProgress progress;
    for (bool isRefused = false;; isRefused = vpn_last_error() == VpnError::wrongUser) {
        VpnSettings settings = GetVPNConfig();
        if (isRefused)
            settings.password.clear();
        if (buildAgain(gatewaysWith(Present::first), settings, progress))
            return;
        const VpnProgress::Pause pause(progress);
        if (!vpnGetLastError())
            return;
    }
}

// --- IKE, while nobody builds the tunnel ---

void TunnelKeeper::hearIke(const IkeNews::News& news) {
    if (const auto* request = std::get_if<XauthRequest>(&news))
        return answerXauth(*request);
    if (const auto* lent = std::get_if<IkeNews::Configuration>(&news)) {
        if (lent->record && lent->record->address != 0 && lent->record->address != m_address)
            startWork(Work::move);
        return;
    }
    const auto* sas = std::get_if<IkeNews::AgreedSas>(&news);
    if (!sas || sas->installed)
        return;
    if (vpn_last_error() == VpnError::noPhase1Response && mayTurnToOthers())
        return startWork(Work::turnToOthers);
    if (hasKeys())  // the renewal of good ones may fail
        return;
    if (ike_may_log_in())
        noteLostServer();
    else  // the user has to help, also one who is logged off
        startWork(Work::mend);
}

// Who asks for the password again has refused it.
void TunnelKeeper::answerXauth(XauthRequest request) {
    const VpnSettings settings = GetVPNConfig();
    if (request.isFirst)
        m_hasGivenPassword = false;
    if (!settings.password.empty() && !m_hasGivenPassword) {
        m_hasGivenPassword = CompleteXAuthReq(request, settings);
    } else {
        refuseXauth(request);
        if (!hasKeys())
            noteLostServer();
    }
    isakmp_answer_xauth(request);
}

// --- The rest ---

void TunnelKeeper::everyMinute() {
    if (m_watch.hasContact())
        m_summary.sendIfDue(m_failovers);
    noteServerTime();
}

// No more often: each change goes into flash.
void TunnelKeeper::noteServerTime() {
    constexpr std::time_t BETWEEN_NOTES = 60;
    const auto time = serverClock().GetServerTime();
    if (!time || audioIsOffHook() || !CVPNApp::GetInstance().isLoaded() || *time - m_notedTime < BETWEEN_NOTES)
        return;
    m_notedTime = *time;
    SetLastKnownDateTime(*time);
}

void TunnelKeeper::prepareRestart() {
    if (!GetVPNConfig().isOn)
        return;
    m_isRestarting = true;
    m_task.stop();
    StoreNVRAMVPNLog();
    CVPNApp::GetInstance().EndVPNAppTask();
}
