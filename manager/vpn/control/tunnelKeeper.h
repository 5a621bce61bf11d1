// Keeps the VPN tunnel up after the phone's start. When the call server or the gateway is silent, it tests the tunnel.
// If the tunnel is dead, it builds another one, to another gateway if need be. If that fails for long, it restarts the
// phone.
#pragma once

#include "manager/vpn/control/tunnelWatch.h"
#include "manager/vpn/control/vpnApp.h"
#include "manager/vpn/control/vpnSummary.h"

class TunnelKeeper {
public:
    static TunnelKeeper& instance();

    void begin();  // call it when the phone has started and the tunnel is up

    // --- Any task may call these. None of them waits: the work is done by the task "SAP" ---
    void noteRegistration(RegistrationNews news) { m_watch.note(news); }

    // The call server does not answer. Has the tunnel tested, and mended if it is dead. True: that is under way. False:
    // the tunnel was tested a moment ago, is not up, or is not needed.
    bool startMending();
    void startMove();           // the phone has another address outside the tunnel, and needs a tunnel from there
    void StartSleepModeTask();  // the user has chosen "Sleep": ends the tunnel until a key is pressed

    // True once after a restart for the tunnel's sake: the login must then replace the one that the server still knows.
    bool takeForcedLogin();

    void noteServerTime();  // stores the time of day for the next start: at most once a minute, and not during a call
    void prepareRestart();  // ends the tunnel

    // Among the gateways that are tried, the present one comes first or last.
    enum class CurrentGateway { first, last };

private:
    enum class Work {
        mend,          // the call server is silent, or SAs are missing
        turnToOthers,  // the gateway is silent
        move,          // the phone or the gateway has changed an address
        sleep,         // the user wants no tunnel for now
    };
    void startWork(Work work);  // does nothing while other work goes on
    void doWork(Work work);
    void HandleSAP();                             // Work::mend
    void leaveSilentGateway();                    // Work::turnToOthers
    void followMove();                            // Work::move
    void tSleepMode();                            // Work::sleep
    void ReSetupVPNTunnel(CurrentGateway place);  // tries until a tunnel is up or the phone restarts
    bool isTunnelAlive();                         // sends test packets, which takes up to two seconds
    bool buildAgain(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);
    void followNewAddress();
    void RestartPhone(const char* reason);
    void handleIkeEvent(const IkeEvents::Event& event);
    void answerXauth(XauthRequest request);
    void everyMinute();

    TunnelWatch m_watch;
    std::atomic<bool> m_isWorking{false};
    std::atomic<bool> m_isRestarting{false};
    std::atomic<uint32_t> m_address{0};  // the phone's address inside the tunnel
    std::atomic<int> m_failovers{0};     // how often the tunnel had to be built again
    std::atomic<std::time_t> m_notedTime{0};
    bool m_hasSentPassword = false;  // since the last XAUTH has begun; only for the thread "ike"
    VpnSummary m_summary;

    static constexpr int PRIORITY = 18;
    BackgroundTask m_task{"SAP", PRIORITY};
};
