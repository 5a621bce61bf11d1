// The task "tAppMon" pings the other tasks of taskTable.cpp every 30 seconds, and logs those that do not answer.
#pragma once

#include <chrono>
#include <map>
#include <string>
#include <vector>

#include "core/messages/taskNumbers.h"

int tAppMon();  // the entry point of the task, for taskTable.cpp

// Counts the unanswered pings of each task.
class ApplicationMonitor {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr int SILENCE_THRESHOLD = 3;  // unanswered pings after which a task is treated as silent
    static constexpr std::chrono::hours REPORT_INTERVAL{1};

    // Tasks are identified by their message queue.
    void recordPing(int queue);
    void recordAnswer(int queue);
    // Returns the queues of the silent tasks to log now. Each task is returned at most once an hour.
    std::vector<int> takeSilent(Clock::time_point now);

private:
    struct Watched {
        int unanswered = 0;
        Clock::time_point nextReport = Clock::time_point::min();
    };
    std::map<int, Watched> m_watched;  // by queue
};
