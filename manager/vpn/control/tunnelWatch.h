// Decides when the tunnel has to be tested, from what registration reports and whether the tunnel has SAs. Any task may
// call it. Tests give it a clock of their own.
#pragma once

#include <atomic>
#include <chrono>
#include <functional>

#include "manager/ras/registration/rasDelegates.h"

class TunnelWatch {
public:
    using Clock = std::chrono::steady_clock;
    explicit TunnelWatch(std::function<Clock::time_point()> now = Clock::now) : m_now(std::move(now)) {}

    void record(RegistrationEvent event);             // call it for all news of the registration
    bool hasContact() const { return m_hasContact; }  // the call server answers, as far as known

    // The call server has the phone registered, as far as known. So the phone may log in by force after a restart for
    // its tunnel, or with a new address inside the tunnel.
    bool mayForceLogin() const { return m_mayForceLogin; }

    // Call it when the call server is silent, or when IKE has failed to agree on SAs. `hasSas`: at least one network
    // has SAs. True: test the tunnel now.
    // - While the user is logged off: always false.
    // - Without SAs: always true.
    // - With SAs: true when a silence begins, and then once a minute at most.
    bool takeNeedForTest(bool hasSas);
    // Ask this some seconds later, before the test: the server may have answered after all.
    bool isTestStillNeeded(bool hasSas) const { return !m_hasContact || !hasSas; }

private:
    const std::function<Clock::time_point()> m_now;
    std::atomic<bool> m_hasContact{true};
    std::atomic<bool> m_isLoggedOff{false};
    std::atomic<bool> m_mayForceLogin{true};
    std::atomic<Clock::time_point> m_lastTest{};
};
