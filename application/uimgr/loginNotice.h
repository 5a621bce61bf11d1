// A user has logged in, or the phone has registered without one: tells the applications and takes over the settings.
#pragma once

#include <chrono>
#include <optional>

#include "core/messages/to/tunnel.h"

class LoginNotice {
public:
    using Clock = std::chrono::steady_clock;

    void begin(bool keepAppearances, bool offHook);
    // The phone application has taken over the buttons of a new user: only then is the login complete.
    void buttonsTakenOver();
    void logOff();
    void checkTime(Clock::time_point now = Clock::now());
    std::optional<Clock::time_point> patienceEnds() const { return m_patienceEnds; }

private:
    void finish();

    Credentials m_user;
    std::optional<Clock::time_point> m_patienceEnds;
};
