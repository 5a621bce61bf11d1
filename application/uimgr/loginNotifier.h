// Notifies the applications of logins, and closes what the previous user has left open.
//
// After the login of another user, registration waits (for bootSemaphores.semButtonLabels) until "tPhone" has set up
// that user's buttons, but no longer than ten seconds.
#pragma once

#include <chrono>
#include <optional>

#include "core/messages/to/tunnel.h"

class LoginNotifier {
public:
    using Clock = std::chrono::steady_clock;

    // Call when the phone has registered, with or without a user. For a new user, the calls stay on the screen only if
    // `isOffHook`. For the same user or none, `keepCalls` decides; it is true if the phone has only renewed its
    // registration.
    void onRegistered(bool keepCalls, bool isOffHook);
    // Call when "tPhone" has set up the buttons of the new user. Registration continues, the top line shows the user,
    // and servers may push. Does nothing if registration is no longer waiting.
    void onButtonsReady();
    void onLogOff();  // call after a log-off: closes contacts, call log and browser, and permits no more pushes

    // If the deadline has passed, registration continues and servers may push, although "tPhone" has not replied.
    void checkDeadline(Clock::time_point now = Clock::now());
    // When to call checkDeadline(); std::nullopt unless waiting for "tPhone".
    std::optional<Clock::time_point> deadline() const { return m_deadline; }

private:
    void finish();

    Credentials m_user;  // the user of the last registration; empty after a log-off
    std::optional<Clock::time_point> m_deadline;
};
