// Follows every login and log-off: tells the applications of a login, and closes what the former user has left open.
//
// After the login of another user, registration waits (for bootSemaphores.semButtonLabels) until "tPhone" has taken
// over that user's buttons, but no longer than ten seconds.
#pragma once

#include <chrono>
#include <optional>

#include "core/messages/to/tunnel.h"

class UserHandover {
public:
    using Clock = std::chrono::steady_clock;

    // Call it when the phone has registered, with a user or without one. A new user keeps the calls on the screen only
    // if `isOffHook`. For the same user or none, `keepCalls` decides: true if the phone has only registered again.
    void onRegistered(bool keepCalls, bool isOffHook);
    // Call it when "tPhone" has taken over the buttons of the new user. Registration goes on, the top line shows the
    // user, and servers may push. Does nothing if registration does not wait any more.
    void onButtonsTakenOver();
    void onLogOff();  // call it after a log-off: closes contacts, call log and browser, and permits no more pushes

    // When the deadline has passed, registration goes on and servers may push, although "tPhone" has not answered.
    void checkTime(Clock::time_point now = Clock::now());
    std::optional<Clock::time_point> deadline() const { return m_deadline; }  // none: it does not wait for "tPhone"

private:
    void finish();

    Credentials m_user;  // who has registered last; empty after a log-off
    std::optional<Clock::time_point> m_deadline;
};
