// A one-shot or periodic timer that calls a function in its own task.
#pragma once

#include <cstdint>
#include <functional>

#include "core/offered/threads/thread.h"

namespace Utils {

class CTimeoutThread {
public:
    static constexpr uint32_t MINIMUM_MILLISECONDS = 10;

    CTimeoutThread(uint32_t milliseconds, std::function<void()> observer, bool repeats = false);

    // Starts or restarts the timer. Returns 0 on success, or -1 if there is no observer, the time is too short, or the
    // task cannot be started. Run() and the destructor wait for an observer that is running, so the observer must
    // neither call Run() nor destroy this object.
    int Run();
    int Stop() { return m_thread.End(); }  // does not wait for an observer that is running. Always returns 0

private:
    int countDown() const;

    uint32_t m_milliseconds;
    std::function<void()> m_observer;
    bool m_repeats;
    CThread m_thread;  // the last member, so that the task ends before the others are destroyed
};

}  // namespace Utils
