// Keeps the registration from running out, by a light registration request in good time.
//
// With TTS there are two paces: a short one while the server has not opened the signalling connection, and a long one
// with three requests for each time to live while it has.
#pragma once

#include <array>
#include <chrono>

#include "core/timers/agenda.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class KeepAlive {
public:
    explicit KeepAlive(RasEndpoint& ras);

    void setTimeToLive(uint32_t seconds);  // 0: the server wants none
    void startKeepAliveTimers();
    void stopKeepAlive();
    void startShortKeepAlive();
    void stopshortKeepAlive();
    void stopBoth();

    void sendNow();
    void processRCF(const h225::RegistrationConfirm& confirm);

private:
    std::chrono::seconds patience(std::chrono::seconds usual, int retriesLeft) const;
    void onUnanswered();

    RasEndpoint& m_ras;
    std::chrono::seconds m_timeToLive{0};
    std::array<Agenda::Timer, 3> m_timers;
    Agenda::Timer m_shortTimer;
    bool m_shortPace = false;
};
