// A thread that calls an observer after an interval, once or again and again.
#pragma once

#include <cstdint>
#include <functional>

#include "core/offered/threads/thread.h"

namespace Utils {

class CTimeoutThread {
public:
    static constexpr uint32_t MINIMUM_MILLISECONDS = 10;

    CTimeoutThread(uint32_t milliseconds, std::function<void()> observer, bool repeats = false);

    int Run();  // 0, or -1 for a missing observer or too short an interval
    int Stop() { return m_thread.End(); }

private:
    int countDown() const;

    uint32_t m_milliseconds;
    std::function<void()> m_observer;
    bool m_repeats;
    CThread m_thread;  // last, so that it has ended before the rest goes
};

}  // namespace Utils
