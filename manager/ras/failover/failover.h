// What the phone does when a discovery or a registration has failed, or the server has ended it.
#pragma once

#include <chrono>
#include <map>
#include <optional>

#include "core/log/sparseLog.h"
#include "core/timers/agenda.h"
#include "manager/ras/failover/rejections.h"

struct RasEndpoint;

class Failover {
public:
    explicit Failover(RasEndpoint& ras) : m_ras(ras) {}

    void Discovered();
    void Registered();

    bool mayRepeatDiscovery();
    void RASDiscoveryFailed(const Rejection& rejection);
    void RASFailure(const Rejection& rejection);
    void certFailed(CertificateFault fault);
    void certDoubted();

    enum class Resume { AT_PRIMARY, AT_CURRENT, FROM_MAIN };
    void UnregistrationReceived(Resume where);
    void onNewAddress(bool takesExtensionOver);  // of the phone

    // A phone that has heard no server for so long restarts: its network may have changed.
    void SetUDTimer(std::chrono::minutes time) { m_longestSilence = time; }
    void onServerHeard();
    bool UDTimerExpired();  // then it is about to restart

    // When none of the administrator's servers answers, or no name leads to one, those that the phone has heard of
    // before its start may. False: it has turned to them already.
    bool turnToSavedServers();

private:
    void onDiscoveryUnanswered();
    void onRegistrationUnanswered();
    bool turnToBackup();
    void goOnIf(bool serverFound, const Rejection& rejection);

    RasEndpoint& m_ras;
    std::map<const Rejection*, SparseLog> m_complaints;  // a refusal is to be seen among the silences
    int m_sameAddressTries = 0;
    size_t m_unansweredDiscoveries = 0;
    bool m_mayUseSavedList = true;  // once for each registration
    bool m_clockIsDoubtful = false;
    std::chrono::minutes m_longestSilence{10};
    std::optional<Agenda::Clock::time_point> m_silentSince;
};
