// Keeps the registration from running out: sends a short registration request in good time before its end.
//
// A server with "TTS" opens the signalling connection. While it has not done so, the phone sends keep-alives at a short
// pace, every minute or so. Otherwise it sends them at the pace of the registration's time to live.
#pragma once

#include <array>
#include <chrono>

#include "core/timers/agenda.h"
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
    void stopBoth();

    void sendNow();  // sends one at once, whatever the timers do
    // The server confirms a keep-alive: plans the next one. At the short pace, unregisters if the answer comes from
    // another module of the server.
    void processRCF(const h225::RegistrationConfirm& confirm);

private:
    std::chrono::seconds patience(std::chrono::seconds usual, int retriesLeft) const;
    void onUnanswered();

    RasEndpoint& m_ras;
    std::chrono::seconds m_timeToLive{0};
    std::array<Agenda::Timer, 3> m_timers;  // the second and third run only with TTS, until the first has an answer
    Agenda::Timer m_shortTimer;
    bool m_shortPace = false;
};
