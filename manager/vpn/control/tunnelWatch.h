// When somebody has to look after the tunnel, by what registration and IKE tell of it. For any task; its clock is
// given, so that tests run days of it.
#pragma once

#include <atomic>
#include <chrono>
#include <functional>

#include "manager/ras/registration/rasQuestions.h"

class TunnelWatch {
public:
    using Clock = std::chrono::steady_clock;
    explicit TunnelWatch(std::function<Clock::time_point()> now = Clock::now) : m_now(std::move(now)) {}

    void note(RegistrationNews news);
    bool hasContact() const { return m_hasContact; }        // with the call server
    bool mayForceLogin() const { return m_mayForceLogin; }  // after a restart for the tunnel's sake

    // The call server is silent, or a gateway has not agreed on keys. Yes only now and then: whoever asks has it looked
    // into.
    bool isLookDue(bool hasKeys);
    bool isStillDue(bool hasKeys) const { return !m_hasContact || !hasKeys; }

private:
    const std::function<Clock::time_point()> m_now;
    std::atomic<bool> m_hasContact{true};
    std::atomic<bool> m_isLoggedOff{false};
    std::atomic<bool> m_mayForceLogin{true};
    std::atomic<Clock::time_point> m_lastLook{};
};
