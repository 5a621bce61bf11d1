// Keeps the registration from expiring: sends a lightweight registration request shortly before its end.
//
// There are two intervals, and starting one timer does not stop the other. The normal interval depends on the
// registration's time to live. The short one, RASGkInfo::shortTtl(), is used while the phone waits for a server to open
// the signalling connection ("TTS", time to service).
#pragma once

#include <array>
#include <chrono>

#include "core/timers/scheduler.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class KeepAlive {
public:
    explicit KeepAlive(RasEndpoint& ras);

    void setTimeToLive(uint32_t seconds);  // of the registration; 0 if the server wants no keep-alives
    void startKeepAliveTimers();           // for the normal interval
    void stopKeepAlive();                  // for the normal interval
    void startShortKeepAlive();            // for the short interval
    void stopshortKeepAlive();             // for the short interval
    void stopBoth();                       // an unanswered keep-alive is still retransmitted

    void sendNow();  // sends one at once, even after stopBoth(). processRCF() may then schedule the next keep-alive
    // Call when a keep-alive is confirmed. Schedules the next one if the confirmation has a time to live. But if
    // another server has taken over the address and answers a keep-alive of the short interval, the phone registers
    // again.
    void processRCF(const h225::RegistrationConfirm& confirm);

private:
    std::chrono::seconds timeout(std::chrono::seconds usual, int retriesLeft) const;
    void onTimeout();

    RasEndpoint& m_ras;
    std::chrono::seconds m_timeToLive{0};
    std::array<Scheduler::Timer, 3> m_timers;  // the second and third, only with TTS, retry if there was no answer
    Scheduler::Timer m_shortTtlTimer;
    bool m_usesShortTtl = false;
};
