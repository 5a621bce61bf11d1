#include "manager/vpn/control/tunnelSupervisor.h"

#include <set>

#include "application/53xx/phone/display/serverClock.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/serviceState.h"
#include "manager/ras/rasComm.h"
#include "manager/vpn/control/screens/vpnPages.h"
#include "manager/vpn/control/screens/vpnPrompts.h"
#include "manager/vpn/ike/ike.h"
#include "manager/vpn/log/vpnLog.h"
#include "manager/vpn/log/vpnLogFile.h"
#include "manager/vpn/settings/failoverFile.h"
#include "manager/vpn/settings/knownTime.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

VpnTunnel& tunnel() {
    return VpnTunnel::instance();
}

// Without SAs the tunnel is dead, and need not be tested. SAs for one network are enough, since some gateways serve
// only some of the networks.
bool hasSas() {
    return tunnel().sas.hasSas(tunnel().gateway());
}

// Returns the gateways in the settings in their order, with the current one first or last. The current one need not be
// in the settings, since a gateway may have redirected the phone to it.
std::vector<uint32_t> gatewaysInOrder(TunnelSupervisor::CurrentGateway position) {
    std::vector<uint32_t> gateways = CVPNApp::GetInstance().gateways();
    const uint32_t current = tunnel().gateway();
    std::erase(gateways, current);
    gateways.insert(position == TunnelSupervisor::CurrentGateway::first ? gateways.begin() : gateways.end(), current);
    return gateways;
}

bool hasOtherGateways() {
    return gatewaysInOrder(TunnelSupervisor::CurrentGateway::first).size() > 1;
}

// Returns false if the user would have to type a password for another gateway: the line may be down only for a moment.
bool mayTryOthers() {
    const VpnSettings settings = GetVPNConfig();
    const bool canLogInAutomatically = !VPNXauthUserNeeded(settings) || !settings.password.empty();
    return canLogInAutomatically && (hasOtherGateways() || settings.hasNamedGateway());
}

constexpr std::chrono::seconds TIMEOUT_WITH_ONE_GATEWAY = 900s, TIMEOUT_WITH_OTHERS = 300s;

// How long the phone tries to repair its tunnel before it restarts. It never restarts if the user would then have to
// type the password: the line may be down overnight.
Deadline repairDeadline() {
    const VpnSettings settings = GetVPNConfig();
    if (VPNXauthUserNeeded(settings) && settings.passwordKind != VpnPassword::kept)
        return WAIT_FOREVER;
    return hasOtherGateways() ? TIMEOUT_WITH_OTHERS : TIMEOUT_WITH_ONE_GATEWAY;
}

// Called after a failed attempt. Returns nullptr to try again.
const char* reasonToRestart(VpnSettings& settings, VpnProgress& progress, const Deadline& deadline) {
    constexpr auto RETRY_INTERVAL = 1s, DELAY_AFTER_REFUSAL = 10s;
    const auto error = vpn_last_error();
    if (error == VpnError::wrongUser) {
        const VpnProgress::Pause pause(progress);
        if (!showVpnPages(VpnPage::wrongUser))  // the task has been told to stop
            return "Failed to build IKE Sas";
        if (vpn_last_error())  // a timeout would have cleared it, so the user has pressed a key
            settings.password.clear();
        return nullptr;
    }
    const bool isSilent = error == VpnError::noPhase1Response || error == VpnError::ikeNotStarted;
    if (isSilent || (hasOtherGateways() && !vpn_needs_user())) {
        const auto pause = isSilent ? RETRY_INTERVAL : DELAY_AFTER_REFUSAL;
        return deadline.passed() || taskDelay(pause) != 0 ? "Failed to Resetup tunnel" : nullptr;
    }
    return error == VpnError::noPhase2Response ? "Failed to build IPsec Sas" : "Failed to build IKE Sas";
}

// "Sleep" on the phone screen also logs off. Without a tunnel the call server would not learn of that.
void waitForLogOff() {
    constexpr auto POLL_INTERVAL = 50ms;
    const Deadline deadline = 2s;
    while (serviceState() >= ServiceState::REGISTERED && !deadline.passed() && taskDelay(POLL_INTERVAL) == 0) {
    }
}

}  // namespace

TunnelSupervisor& TunnelSupervisor::instance() {
    static NeverDestroyed<TunnelSupervisor> supervisor;
    return *supervisor;
}

void TunnelSupervisor::start() {
    tunnel().beginService();
    m_address = tunnel().hook.info().virtualAddress;
    tunnel().ikeEvents.setHandler([this](const IkeEvents::Event& event) { handleIkeEvent(event); });
    tunnel().hook.onEveryMinute([this] { everyMinute(); });
}

// --- The call server ---

bool TunnelSupervisor::startRepair() {
    if (m_isWorking)
        return true;
    if (m_isRestarting || !CVPNApp::GetInstance().isLoaded() || !tunnel().isUp() || !m_watch.shouldTest(hasSas()))
        return false;
    startWork(&TunnelSupervisor::HandleSAP);
    return true;
}

// A new tunnel is needed because IKE still uses the old address.
void TunnelSupervisor::startMove() {
    if (tunnel().isInService() && tunnel().isUp())
        startWork(&TunnelSupervisor::handleMove);
}

bool TunnelSupervisor::takeForcedLogin() {
    constexpr uint32_t MAX_TICKS_SINCE_START = 180 * 100;  // three minutes
    return takeRebootFailoverInfo() && tickGet() < MAX_TICKS_SINCE_START;
}

// --- The task "SAP", which may block on the gateway and the user ---

void TunnelSupervisor::startWork(Work work) {
    if (m_isRestarting || m_isWorking.exchange(true))
        return;
    m_task.stop();  // its work is done, but the thread may not have ended yet
    const bool isStarted = m_task.start([this, work] {
        (this->*work)();
        m_isWorking = false;
        while (m_isSleepDue && !m_isWorking.exchange(true)) {  // the user has pressed "Sleep" in the meantime
            tSleepMode();
            m_isWorking = false;
        }
        return 0;
    });
    if (!isStarted)
        m_isWorking = false;
}

void TunnelSupervisor::HandleSAP() {
    constexpr auto GRACE_PERIOD = 2s;  // the call server may still answer
    if (taskDelay(GRACE_PERIOD) != 0 || !m_watch.isTestStillNeeded(hasSas()))
        return;
    vpnWarning("Lost contact with GK, Trying to Refresh VPN Configuration");
    if (!hasSas() || !isTunnelAlive())
        ReSetupVPNTunnel(CurrentGateway::first);
}

// A call can only continue through the same gateway, so the current gateway is tried first during a call.
void TunnelSupervisor::replaceSilentGateway() {
    if (isTunnelAlive())
        vpn_clear_last_errors();  // the gateway carries traffic, and is only silent about new SAs
    else
        ReSetupVPNTunnel(isCallUp() ? CurrentGateway::first : CurrentGateway::last);
}

// A new tunnel ends a call, since it may have other addresses. While the old tunnel still works, the phone therefore
// waits for the end of the call.
void TunnelSupervisor::handleMove() {
    constexpr auto POLL_INTERVAL = 1s;
    while (isCallUp() && hasSas() && isTunnelAlive())
        if (taskDelay(POLL_INTERVAL) != 0)
            return;
    ReSetupVPNTunnel(CurrentGateway::first);
}

// Another gateway that refuses the user's password is not tried again. The gateway that knows the password may soon be
// back, and more attempts could lock the user's account.
void TunnelSupervisor::ReSetupVPNTunnel(CurrentGateway position) {
    Deadline deadline = repairDeadline();
    vpnInformation("Tunnel setup started");
    m_failovers++;
    VpnProgress progress;
    VpnSettings settings = GetVPNConfig();
    std::set<uint32_t> refusing;
    for (; !m_isSleepDue; position = CurrentGateway::first) {
        std::vector<uint32_t> gateways = gatewaysInOrder(position);
        std::erase_if(gateways, [&](uint32_t gateway) { return refusing.contains(gateway); });
        if (buildAgain(gateways, settings, progress))
            return;
        const bool isRefused = vpn_needs_user() && tunnel().mayRefuseRightPassword(tunnel().lastTried());
        if (isRefused && refusing.insert(tunnel().lastTried()).second) {
            // After a restart the user is asked for another password.
            deadline = earlier(deadline, TIMEOUT_WITH_OTHERS);
            continue;
        }
        if (const char* reason = reasonToRestart(settings, progress, deadline))
            return RestartPhone(reason);
        CVPNApp::GetInstance().lookUpGatewaysAgain();
    }
}

// Also returns true if traffic arrives while the test packets are lost.
bool TunnelSupervisor::isTunnelAlive() {
    constexpr int PROBES = 4;
    const IpsecStats before = ipsec_get_stats();
    return tunnel().hook.TunnelLoopbackCheck(PROBES) ||
           ipsec_get_stats()[IpsecCounter::received] != before[IpsecCounter::received];
}

// If it returns false, vpn_last_error() returns the reason.
bool TunnelSupervisor::buildAgain(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress) {
    const bool wouldBeRefused = !settings.password.empty() && !ike_may_log_in();
    tunnel().endSas();
    if (wouldBeRefused) {
        vpnSetLastError(VpnError::wrongUser, "VPNAPP");
        return false;
    }
    if (!VpnCredentials(settings, progress).ensure() ||
        !CVPNApp::GetInstance().tryGateways(gateways, settings, progress))
        return false;
    applyNewAddress();
    {
        const VpnProgress::Pause pause(progress);
        CVPNApp::GetInstance().CheckVpnOcsp();  // this may build another tunnel
    }
    applyNewAddress();
    start();
    return true;
}

// The phone must force the login from its new address. After a normal registration the server would report that the
// extension is in use.
void TunnelSupervisor::applyNewAddress() {
    const uint32_t address = tunnel().hook.info().virtualAddress;
    if (m_address.exchange(address) != address)
        CRASComm::getInstance()->onNewAddress(m_watch.mayForceLogin());
}

void TunnelSupervisor::RestartPhone(const char* reason) {
    if (m_isRestarting.exchange(true))
        return;
    if (m_address != 0 && m_watch.mayForceLogin())
        SetRebootFailoverInfoInRAM(m_address);
    rebootInTask(reason);
}

// --- Sleep ---

void TunnelSupervisor::StartSleepModeTask() {
    if (!tunnel().isUp())
        return;
    m_isSleepDue = true;
    startWork(&TunnelSupervisor::tSleepMode);
}

void TunnelSupervisor::tSleepMode() {
    waitForLogOff();
    tunnel().takeDown();
    m_isSleepDue = false;  // only now, in case the user has pressed "Sleep" again in the meantime
    borrowBootStatusScreen();
    if (!showVpnPages(VpnPage::asleep))
        return;
    VpnProgress progress;
    for (bool isRefused = false;; isRefused = vpn_last_error() == VpnError::wrongUser) {
        VpnSettings settings = GetVPNConfig();
        if (isRefused)
            settings.password.clear();
        if (buildAgain(gatewaysInOrder(CurrentGateway::first), settings, progress))
            return;
        const VpnProgress::Pause pause(progress);
        if (!vpnGetLastError())
            return;
    }
}

// --- Events of IKE while no task builds the tunnel, in the thread "ike" ---

void TunnelSupervisor::handleIkeEvent(const IkeEvents::Event& event) {
    if (const auto* request = std::get_if<XauthRequest>(&event))
        return answerXauth(*request);
    if (const auto* configuration = std::get_if<IkeEvents::Configuration>(&event)) {
        const auto& record = configuration->record;
        if (record && record->address != 0 && record->address != m_address)
            startWork(&TunnelSupervisor::handleMove);
        return;
    }
    const auto* phase2 = std::get_if<IkeEvents::Phase2Outcome>(&event);
    if (!phase2 || phase2->installed)
        return;
    if (vpn_last_error() == VpnError::noPhase1Response && mayTryOthers())
        return startWork(&TunnelSupervisor::replaceSilentGateway);
    if (hasSas())  // only their renewal has failed, and the next one may work
        return;
    if (ike_may_log_in())
        startRepair();
    else  // only the user can help, even if nobody is logged in at the call server
        startWork(&TunnelSupervisor::HandleSAP);
}

// A gateway that asks for the password a second time has refused it.
void TunnelSupervisor::answerXauth(XauthRequest request) {
    const VpnSettings settings = GetVPNConfig();
    if (request.isFirst)
        m_hasSentPassword = false;
    if (!settings.password.empty() && !m_hasSentPassword) {
        m_hasSentPassword = CompleteXAuthReq(request, settings);
    } else {
        refuseXauth(request);
        if (!hasSas())
            startRepair();
    }
    isakmp_answer_xauth(request);
}

// --- The rest ---

void TunnelSupervisor::everyMinute() {
    if (m_watch.hasContact())
        m_summary.sendIfDue(m_failovers);
    storeServerTime();
}

// At most once a minute, since each change is written to flash.
void TunnelSupervisor::storeServerTime() {
    constexpr std::time_t SAVE_INTERVAL = 60;
    const auto time = serverClock().GetServerTime();
    if (!time || audioIsOffHook() || !CVPNApp::GetInstance().isLoaded() || *time - m_storedTime < SAVE_INTERVAL)
        return;
    m_storedTime = *time;
    SetLastKnownDateTime(*time);
}

void TunnelSupervisor::prepareRestart() {
    if (!GetVPNConfig().isOn)
        return;
    m_isRestarting = true;
    m_task.stop();
    StoreNVRAMVPNLog();
    CVPNApp::GetInstance().EndVPNAppTask();
}
