// Decides when the tunnel has to be tested, from the events of the registration and whether the tunnel has SAs.
// Thread-safe. Tests pass their own clock.
#pragma once

#include <atomic>
#include <chrono>
#include <functional>

#include "manager/ras/registration/rasDelegates.h"

class TunnelWatch {
public:
    using Clock = std::chrono::steady_clock;
    explicit TunnelWatch(std::function<Clock::time_point()> now = Clock::now) : m_now(std::move(now)) {}

    void record(RegistrationEvent event);             // call for every event of the registration
    bool hasContact() const { return m_hasContact; }  // the call server answers, as far as known

    // The phone is registered at the call server, as far as known. It may then force a login after a restart because of
    // its tunnel, or from a new address inside the tunnel.
    bool mayForceLogin() const { return m_mayForceLogin; }

    // Call when the call server is silent, or when IKE has failed to agree on SAs. `hasSas` is whether at least one
    // network has SAs. Returns whether to test the tunnel now:
    // - while the user is logged off: never
    // - without SAs: always
    // - with SAs: when a silence begins, and then at most once a minute
    bool shouldTest(bool hasSas);
    // Check this some seconds later, before the test, since the server may have answered after all.
    bool isTestStillNeeded(bool hasSas) const { return !m_hasContact || !hasSas; }

private:
    const std::function<Clock::time_point()> m_now;
    std::atomic<bool> m_hasContact{true};
    std::atomic<bool> m_isLoggedOff{false};
    std::atomic<bool> m_mayForceLogin{true};
    std::atomic<Clock::time_point> m_lastTest{};
};
