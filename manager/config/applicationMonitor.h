// The task "tAppMon" pings the other tasks of taskTable.cpp every 30 seconds, and logs those that do not answer.
#pragma once

#include <chrono>
#include <map>
#include <string>
#include <vector>

#include "core/messages/taskNumbers.h"

int tAppMon();  // the body of the task, for taskTable.cpp; returns when the task must end

// Counts the pings that each task has not answered yet.
class ApplicationMonitor {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr int SILENT_AFTER = 3;  // a task that has left so many pings unanswered counts as silent
    static constexpr std::chrono::hours REPORT_INTERVAL{1};

    // A task is known by the id of its message queue.
    void recordPing(int queue);
    void recordAnswer(int queue);
    // Returns the queues of the silent tasks that are to be logged now: each task once an hour at most.
    std::vector<int> takeSilent(Clock::time_point now);

private:
    struct Watched {
        int unanswered = 0;
        Clock::time_point nextReport = Clock::time_point::min();
    };
    std::map<int, Watched> m_watched;  // by queue
};
