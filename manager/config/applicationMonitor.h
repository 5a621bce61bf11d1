// The task "tAppMon": greets every other task again and again, and logs those that no longer answer.
#pragma once

#include <chrono>
#include <map>
#include <string>
#include <vector>

#include "core/messages/taskNumbers.h"

int tAppMon();

// Who has answered which greeting.
class ApplicationMonitor {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr int PATIENCE = 3;  // greetings
    static constexpr std::chrono::hours BETWEEN_REPORTS{1};

    void greeted(int queue);
    void answered(int queue);
    // The queues that have not answered lately, each no more often than once an hour.
    std::vector<int> takeSilent(Clock::time_point now);

private:
    struct Watched {
        int unanswered = 0;
        Clock::time_point nextReport = Clock::time_point::min();
    };
    std::map<int, Watched> m_watched;  // by queue
};
