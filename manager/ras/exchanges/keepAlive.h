// Keeps the registration from running out: sends a short registration request in good time before its end.
//
// There are two paces, and starting one does not stop the other. The usual one follows the registration's time to live.
// The short one, RASGkInfo::shortTtl(), is for waiting until a server opens the signalling connection ("TTS").
#pragma once

#include <array>
#include <chrono>

#include "core/timers/scheduler.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class KeepAlive {
public:
    explicit KeepAlive(RasEndpoint& ras);

    void setTimeToLive(uint32_t seconds);  // of the registration; 0: the server wants no keep-alives
    void startKeepAliveTimers();           // sends them at the pace of the time to live, from now on
    void stopKeepAlive();                  // sends none at that pace any more
    void startShortKeepAlive();            // sends them at the short pace, from now on
    void stopshortKeepAlive();             // sends none at the short pace any more
    void stopBoth();                       // a keep-alive that awaits its answer is still repeated

    void sendNow();  // sends one at once, even after stopBoth(). processRCF() may then plan the next keep-alive
    // Call it when a keep-alive is confirmed. If the confirmation has a time to live, this plans the next keep-alive.
    // At the short pace, another server may have taken over the address and answered: then the phone registers anew
    // instead.
    void processRCF(const h225::RegistrationConfirm& confirm);

private:
    std::chrono::seconds timeout(std::chrono::seconds usual, int retriesLeft) const;
    void onTimeout();

    RasEndpoint& m_ras;
    std::chrono::seconds m_timeToLive{0};
    std::array<Scheduler::Timer, 3> m_timers;  // the second and third, only with TTS, repeat an unanswered keep-alive
    Scheduler::Timer m_shortTimer;
    bool m_shortPace = false;
};
