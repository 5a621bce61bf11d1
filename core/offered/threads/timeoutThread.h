// Calls a function after some time, once or again and again, in a task of its own.
#pragma once

#include <cstdint>
#include <functional>

#include "core/offered/threads/thread.h"

namespace Utils {

class CTimeoutThread {
public:
    static constexpr uint32_t MINIMUM_MILLISECONDS = 10;

    CTimeoutThread(uint32_t milliseconds, std::function<void()> observer, bool repeats = false);

    // Starts the time, or starts it anew. Run() and the destructor wait for an observer that is at work, so the
    // observer must neither call Run() nor destroy this object. 0: done. -1: there is no observer, the time is too
    // short, or no task can be started.
    int Run();
    int Stop() { return m_thread.End(); }  // does not wait for an observer that has been called already. Always 0

private:
    int countDown() const;

    uint32_t m_milliseconds;
    std::function<void()> m_observer;
    bool m_repeats;
    CThread m_thread;  // the last member, so that the task ends before the others are destroyed
};

}  // namespace Utils
