// Starts a task and detects when it has begun to wait.
#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <atomic>
#include <fstream>
#include <memory>
#include <string>

#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

inline bool threadSleeps(pid_t thread) {
    std::string status;
    std::getline(std::ifstream("/proc/self/task/" + std::to_string(thread) + "/stat"), status);
    return status.find(") S ") != std::string::npos;
}

// Returns the id of a new task when it blocks in the first wait of `body`, or has ended.
inline int spawnUntilItWaits(const std::string& name, TaskBody body, int priority = 100) {
    const auto thread = std::make_shared<std::atomic<pid_t>>(0);
    const int task = taskSpawn(name, priority, 0, 0, [thread, body = std::move(body)] {
        *thread = gettid();
        return body();
    });
    const Deadline deadline = Deadline::in(std::chrono::seconds(30));
    // Before that, the task may block briefly on a lock of the C library.
    for (int seenAsleep = 0; seenAsleep < 3 && !deadline.passed(); taskDelay(10ms))
        seenAsleep = threadSleeps(*thread) || taskJoin(task, NO_WAIT) == 0 ? seenAsleep + 1 : 0;
    EXPECT_FALSE(deadline.passed()) << name << " does not wait";
    return task;
}
