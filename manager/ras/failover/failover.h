// Decides what the phone does after a discovery or a registration has failed, or the server has ended the registration.
#pragma once

#include <chrono>
#include <map>
#include <optional>

#include "core/log/rateLimitedLog.h"
#include "core/timers/scheduler.h"
#include "manager/ras/failover/rejections.h"
#include "manager/ras/registration/pauses.h"

struct RasEndpoint;

class Failover {
public:
    explicit Failover(RasEndpoint& ras) : m_ras(ras) {}

    void Discovered();  // a server has confirmed a discovery: resets the counts of failures
    void Registered();  // a server has accepted the registration: saves the list of servers

    // Call before retransmitting a discovery request. Returns false if it has started a new attempt instead, usually at
    // another address: do not retransmit the request then.
    bool beforeDiscoveryRetransmission();

    // These three start the next attempt, at a server that depends on the reason. If all servers refuse the phone,
    // UserLogin decides what happens. If none has answered for a long time, the phone restarts.
    void RASDiscoveryFailed(const Rejection& rejection);
    void RASFailure(const Rejection& rejection);  // a registration has failed, or its connection
    void certFailed(CertificateFault fault);      // the server's certificate, or the phone's, is refused

    // The server's certificate has expired or was revoked since the phone connected. Registers with the same server
    // again: the new connection verifies the certificate again.
    void certNoLongerValid();

    // The server that the phone asks first when it registers again.
    enum class Resume {
        AT_PRIMARY,  // the main server
        AT_CURRENT,  // the current server, at the same address
        FROM_MAIN,   // usually the main server: see ServerSearch::Next
    };
    void UnregistrationReceived(Resume where);  // the registration has ended: starts a new one
    // The phone has a new IP address: ends a call, and registers again if the phone was registered or looking for a
    // server. takesOverExtension: even if the server believes that another phone has the extension.
    void onNewAddress(bool takesOverExtension);

    // Sets the time after which the phone restarts if no server answers, since its network may have changed.
    void SetUDTimer(std::chrono::minutes time) { m_restartTimeout = time; }
    void onServerResponse();  // a server has answered: resets that time
    // Call when no server answers. Returns true if the time has expired: the phone then restarts. Returns false if the
    // caller should keep trying, also while the VPN tests or restores its tunnel.
    bool UDTimerExpired();

    // Adds the servers that were saved at the last registration, if any. Call when none of the administrator's servers
    // answers or has a known address, and then start the next attempt.
    // Returns false, and keeps the list in use, if a server has sent that list, if the saved servers were already
    // tried, or if the phone has lost its channel or registration and has no new channel yet.
    bool switchToSavedServers();

private:
    void onDiscoveryTimeout();
    void onRegistrationTimeout();
    bool switchToBackup();
    void continueIf(bool serverFound, const Rejection& rejection);

    RasEndpoint& m_ras;
    // Each reason has its own log, so that frequent ones do not suppress a rare one.
    std::map<const Rejection*, RateLimitedLog> m_logs;
    int m_sameAddressTries = 0;
    size_t m_unansweredDiscoveries = 0;  // in a row
    bool m_mayUseSavedList = true;       // the saved servers have not been tried since the last registration
    // A certificate was refused for its date. If no server is left, the phone may reset its clock.
    bool m_clockIsDoubtful = false;
    std::chrono::minutes m_restartTimeout = pauses::WITHOUT_ANY_SERVER;
    std::optional<Scheduler::Clock::time_point> m_silentSince;  // std::nullopt while servers answer
};
