// Keeps the tunnel up while the phone is in service. When the call server cannot be reached, or the gateway is silent,
// it tests the tunnel and builds it anew with a gateway that answers; when that is in vain, the phone restarts.
#pragma once

#include "manager/vpn/control/tunnelWatch.h"
#include "manager/vpn/control/vpnApp.h"
#include "manager/vpn/control/vpnSummary.h"

class TunnelKeeper {
public:
    static TunnelKeeper& instance();

    void begin();  // the start is over, and the tunnel is up

    // --- Any task, without waiting ---
    void noteRegistration(RegistrationNews news) { m_watch.note(news); }
    bool noteLostServer();  // true while the tunnel is mended
    void noteMove();        // of the phone outside of it
    // Whether the phone has restarted for its tunnel, and its user has to be logged in by force.
    bool takeForcedLogin();
    void StartSleepModeTask();  // by the user

    void noteServerTime();

    void prepareRestart();  // ends it

    enum class Present { first, last };  // where the gateway in use stands among those that are tried

private:
    enum class Work { mend, turnToOthers, move, sleep };
    void startWork(Work work);
    void doWork(Work work);
    void HandleSAP();
    void leaveSilentGateway();
    void followMove();
    void tSleepMode();
    void ReSetupVPNTunnel(Present place);
    bool isTunnelAlive();
    bool buildAgain(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);
    void followNewAddress();
    void RestartPhone(const char* reason);
    void hearIke(const IkeNews::News& news);
    void answerXauth(XauthRequest request);
    void everyMinute();

    TunnelWatch m_watch;
    std::atomic<bool> m_isWorking{false};
    std::atomic<bool> m_isRestarting{false};
    std::atomic<uint32_t> m_address{0};  // that the tunnel has lent the phone
    std::atomic<int> m_failovers{0};
    std::atomic<std::time_t> m_notedTime{0};
    bool m_hasGivenPassword = false;  // under this phase 1; only for IKE's thread
    VpnSummary m_summary;

    static constexpr int PRIORITY = 18;
    BackgroundTask m_task{"SAP", PRIORITY};
};
