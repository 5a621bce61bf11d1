// Keeps the VPN tunnel up after the phone's start. When the call server or the gateway is silent, it tests the tunnel.
// If the tunnel is dead, it builds another one, to another gateway if need be. If that fails, it goes on trying or
// restarts the phone, as the error demands.
#pragma once

#include "manager/vpn/control/tunnelWatch.h"
#include "manager/vpn/control/vpnApp.h"
#include "manager/vpn/control/vpnSummary.h"

class TunnelSupervisor {
public:
    static TunnelSupervisor& instance();

    // Call it when the phone has started and the tunnel is up. From now on the supervisor looks after the tunnel.
    void start();

    // --- Any task may call these. Only prepareRestart() waits for the task "SAP", which does the work ---
    // While "SAP" is busy, startMove does nothing.

    // Call it for all news of the registration.
    void onRegistrationEvent(RegistrationEvent event) { m_watch.record(event); }

    // The call server does not answer. Has the tunnel tested, and mended if it is dead. True: "SAP" is at work on that,
    // or still on something else. False: the tunnel was tested less than a minute ago or is not up, the user has logged
    // off, or the phone is about to restart.
    bool startRepair();
    // The phone has another address outside the tunnel: builds a new tunnel from there. During a call it waits for the
    // end of the call, as long as the old tunnel works.
    void startMove();
    // The user has chosen "Sleep": ends the tunnel until the user activates it again. If "SAP" is busy, it does that
    // next. Does nothing while the tunnel is down.
    void StartSleepModeTask();

    // Call it before a login. True: this login must replace the one that the server still knows, since the phone has
    // restarted because of its tunnel less than three minutes ago. A second call answers false.
    bool takeForcedLogin();

    void storeServerTime();  // stores the date and time for the next start: once a minute at most, and only on hook

    void prepareRestart();  // call it before a restart. Stores the VPN's log, and waits until the tunnel has ended

    // Among the gateways that are tried, the present one comes first or last.
    enum class CurrentGateway { first, last };

private:
    // --- The work of the task "SAP", one at a time ---
    using Work = void (TunnelSupervisor::*)();
    void startWork(Work work);    // does nothing while other work goes on
    void HandleSAP();             // when the call server is silent, or SAs are missing
    void replaceSilentGateway();  // when the gateway does not answer IKE
    void handleMove();            // when the phone or the gateway has changed an address
    void tSleepMode();            // when the user wants no tunnel for now

    void ReSetupVPNTunnel(CurrentGateway place);  // tries until a tunnel is up, "Sleep" is due or the phone restarts
    bool isTunnelAlive();                         // sends test packets, which takes up to two seconds
    bool buildAgain(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);
    void applyNewAddress();  // has the phone register anew if its address inside the tunnel has changed
    void RestartPhone(const char* reason);
    void handleIkeEvent(const IkeEvents::Event& event);
    void answerXauth(XauthRequest request);
    void everyMinute();

    TunnelWatch m_watch;
    std::atomic<bool> m_isWorking{false};
    std::atomic<bool> m_isSleepDue{false};  // the user has chosen "Sleep", and the tunnel has not ended yet
    std::atomic<bool> m_isRestarting{false};
    std::atomic<uint32_t> m_address{0};  // the phone's address inside the tunnel
    std::atomic<int> m_failovers{0};     // how often the tunnel had to be built again
    std::atomic<std::time_t> m_notedTime{0};
    bool m_hasSentPassword = false;  // since the last XAUTH has begun; only for the thread "ike"
    VpnSummary m_summary;

    static constexpr int PRIORITY = 18;
    BackgroundTask m_task{"SAP", PRIORITY};
};
