#include <gtest/gtest.h>

#include <atomic>

#include "platform/taskLib.h"

namespace {

constexpr int TASKS = 40;
int queues[TASKS];
int timers[TASKS];
std::atomic<int> timerRuns{0};

struct Message {
    int sender;
    int number;
};

void rearmAndPost(intptr_t task) {
    ++timerRuns;
    const Message message{-1, 0};
    msgQSend(queues[task], &message, sizeof message, NO_WAIT, MSG_PRI_URGENT);
    wdStart(timers[task], 1 + task % 3, rearmAndPost, task);
}

// Every task sends to its neighbours, sometimes waits in vain, shares a lock and restarts its timer until it is asked
// to end.
int work(int self, int lock, int& shared) {
    int received = 0;
    for (int round = 0; !taskStopRequested(); ++round) {
        const Message message{self, round};
        msgQSend(queues[(self + round) % TASKS], &message, sizeof message, round % 2, MSG_PRI_NORMAL);
        Message got;
        while (msgQReceive(queues[self], &got, sizeof got, round % 3 == 0 ? 1 : NO_WAIT) == sizeof got)
            ++received;
        semTake(lock, WAIT_FOREVER);
        ++shared;
        semGive(lock);
        if (round % 50 == 0)
            wdStart(timers[self], 1, rearmAndPost, self);
    }
    return received;
}

TEST(TaskLayer, FortyTasksWorkTogetherAndEndWhenAsked) {
    const int locks[] = {semMCreate(13), semBCreate(0, 1)};
    int shared[2] = {};
    int tasks[TASKS];
    std::atomic<int> received{0};
    for (int i = 0; i < TASKS; ++i) {
        queues[i] = msgQCreate(4, sizeof(Message), 0);
        timers[i] = wdCreate();
    }
    for (int i = 0; i < TASKS; ++i)
        tasks[i] = taskSpawn("t" + std::to_string(i), 100, 0, 0, [&, i] {
            received += work(i, locks[i % 2], shared[i % 2]);
            return 0;
        });
    taskDelay(2 * sysClkRateGet());
    for (int task : tasks)
        EXPECT_EQ(taskDelete(task), 0);
    for (int task : tasks)
        EXPECT_EQ(taskJoin(task, 10 * sysClkRateGet()), 0);
    for (int i = 0; i < TASKS; ++i) {
        wdDelete(timers[i]);
        msgQDelete(queues[i]);
    }
    EXPECT_GT(received, TASKS);
    EXPECT_GT(timerRuns, TASKS);
    EXPECT_GT(shared[0], 0);
    EXPECT_GT(shared[1], 0);
}

}  // namespace
