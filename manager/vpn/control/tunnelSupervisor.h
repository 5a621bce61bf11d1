// Keeps the VPN tunnel up after startup. When the call server or the gateway is silent, it tests the tunnel. If the
// tunnel is dead, it builds another one, if necessary to another gateway. If that fails, it retries or restarts the
// phone, depending on the error.
#pragma once

#include "manager/vpn/control/tunnelWatch.h"
#include "manager/vpn/control/vpnApp.h"
#include "manager/vpn/control/vpnSummary.h"

class TunnelSupervisor {
public:
    static TunnelSupervisor& instance();

    // Call when the phone has started and the tunnel is up.
    void start();

    // --- Thread-safe. The task "SAP" does the work, and only prepareRestart() blocks until it has finished ---

    // Call for every event of the registration.
    void onRegistrationEvent(RegistrationEvent event) { m_watch.record(event); }

    // Call when the call server does not answer. Has the tunnel tested, and built again if it is dead. Returns whether
    // "SAP" is working now, on this or on something else. It does not start if the tunnel is down or need not be tested
    // yet (tunnelWatch.h), if the user has logged off, or if the phone is about to restart.
    bool startRepair();
    // Call when the phone has another address outside the tunnel. Builds a new tunnel from there, but only after the
    // end of a call if the old tunnel still works. Does nothing while "SAP" is busy.
    void startMove();
    // Call when the user has chosen "Sleep". Ends the tunnel until the user activates it again. If "SAP" is busy, it
    // does that next. Does nothing while the tunnel is down.
    void StartSleepModeTask();

    // Call before a login. Returns true, but only once, if the phone has restarted because of its tunnel less than
    // three minutes ago. The login must then replace the one that the server still has.
    bool takeForcedLogin();

    // Stores the date and time for the next start, when the gateway's certificate must be checked before the call
    // server can send the time (knownTime.h). At most once a minute, and only on hook.
    void storeServerTime();

    void prepareRestart();  // call before a restart; stores the VPN's log, and blocks until the tunnel has ended

    // Whether the current gateway is the first or the last to be tried.
    enum class CurrentGateway { first, last };

private:
    // --- Jobs of the task "SAP", which does one at a time ---
    using Work = void (TunnelSupervisor::*)();
    void startWork(Work work);    // does nothing while another job is running
    void HandleSAP();             // when the call server is silent, or SAs are missing
    void replaceSilentGateway();  // when the gateway does not answer IKE
    void handleMove();            // when the phone or the gateway has changed an address
    void tSleepMode();            // when the user wants no tunnel for now

    // Retries until a tunnel is up, "Sleep" is due or the phone restarts.
    void ReSetupVPNTunnel(CurrentGateway position);
    bool isTunnelAlive();  // sends test packets, which takes up to two seconds
    bool buildAgain(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);
    void applyNewAddress();  // has the phone register again if its address inside the tunnel has changed
    void RestartPhone(const char* reason);
    void handleIkeEvent(const IkeEvents::Event& event);
    void answerXauth(XauthRequest request);
    void everyMinute();

    TunnelWatch m_watch;
    std::atomic<bool> m_isWorking{false};
    std::atomic<bool> m_isSleepDue{false};  // the user has chosen "Sleep", and the tunnel has not ended yet
    std::atomic<bool> m_isRestarting{false};
    std::atomic<uint32_t> m_address{0};  // the phone's address inside the tunnel
    std::atomic<int> m_failovers{0};     // how often the tunnel had to be rebuilt
    std::atomic<std::time_t> m_storedTime{0};
    bool m_hasSentPassword = false;  // in the current XAUTH; used only by the thread "ike"
    VpnSummary m_summary;

    static constexpr int PRIORITY = 18;
    BackgroundTask m_task{"SAP", PRIORITY};
};
