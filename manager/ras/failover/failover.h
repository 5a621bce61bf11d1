// What the phone does next when a discovery or a registration has failed, or the server has ended the registration.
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

    void Discovered();  // a server has confirmed a discovery: the failures before it count no more
    void Registered();  // a server has accepted the registration: saves the list of servers

    // To be called before a request for discovery is repeated. False: do not repeat it, since a new attempt has begun,
    // usually at another address.
    bool beforeDiscoveryRepeat();

    // These three begin the next attempt, at the server that the reason calls for. When all servers refuse the phone,
    // UserLogin decides what follows. When none has answered for a long time, the phone restarts.
    void RASDiscoveryFailed(const Rejection& rejection);
    void RASFailure(const Rejection& rejection);  // a registration has failed, or its connection
    void certFailed(CertificateFault fault);      // the server's certificate, or the phone's, is refused

    // The server's certificate has expired or was revoked since the phone connected. Registers with the same server
    // again: the new connection checks the certificate anew.
    void certNoLongerValid();

    // Which server the phone asks first when it registers again.
    enum class Resume {
        AT_PRIMARY,  // the main server
        AT_CURRENT,  // the present server, at the same address
        FROM_MAIN,   // usually the main server: see ServerSearch::Next
    };
    void UnregistrationReceived(Resume where);  // the registration has ended: begins a new one
    // The phone has another IP address: ends a call, and registers from there if it was registered or looking for a
    // server.
    // takesOverExtension: also if the server believes that another phone has the extension.
    void onNewAddress(bool takesOverExtension);

    // A phone that searches for this time without any answer restarts: its network may have changed.
    void SetUDTimer(std::chrono::minutes time) { m_longestSilence = time; }
    void onServerHeard();  // a server has answered: the time begins anew
    // To be called when no server answers. True: the time is over, and the phone restarts. False: go on trying. The
    // time is not over, or the VPN tests its tunnel first.
    bool UDTimerExpired();

    // Adds the servers that were saved at the last registration, if any. Call it when none of the administrator's
    // servers answers or has a known address, and then begin the next attempt.
    // False: the list in use stays, since it comes from a server, or the saved servers were tried already, or the phone
    // has lost its channel or registration and has no new channel yet.
    bool switchToSavedServers();

private:
    void onDiscoveryTimeout();
    void onRegistrationTimeout();
    bool switchToBackup();
    void continueIf(bool serverFound, const Rejection& rejection);

    RasEndpoint& m_ras;
    // Each reason has a log of its own, so that frequent ones do not hide a rare one.
    std::map<const Rejection*, RateLimitedLog> m_complaints;
    int m_sameAddressTries = 0;
    size_t m_unansweredDiscoveries = 0;  // in a row
    bool m_mayUseSavedList = true;       // the saved servers have not been tried since the last registration
    bool m_clockIsDoubtful = false;      // a certificate was refused for its date. If no server is left, the phone
                                         // forgets the time
    std::chrono::minutes m_longestSilence = pauses::WITHOUT_ANY_SERVER;
    std::optional<Scheduler::Clock::time_point> m_silentSince;  // none: a server has answered since the last request
};
