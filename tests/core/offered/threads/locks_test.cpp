#include <gtest/gtest.h>

#include "core/offered/locks/syncLock.h"
#include "core/offered/locks/waitEvent.h"
#include "core/offered/timers/trigger.h"
#include "platform/offered/auxiliaryClock.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/sleepingTask.h"

namespace {

TEST(CSyncLock, IsRecursiveAndReportsAWrongUnlock) {
    CSyncLock lock;
    int shared = 0;
    const auto count = [&] {
        for (int i = 0; i < 1000; ++i) {
            CSyncLockGuard outer(lock), inner(lock);
            ++shared;
        }
        return 0;
    };
    const int tasks[] = {taskSpawn("a", 100, 0, 0, count), taskSpawn("b", 100, 0, 0, count)};
    for (const int task : tasks)
        taskJoin(task, WAIT_FOREVER);
    EXPECT_EQ(shared, 2000);

    testing::internal::CaptureStdout();
    lock.Unlock();
    EXPECT_EQ(testing::internal::GetCapturedStdout().find("CSyncLock: Unable to UNLOCK: err: 1,"), 0u);
}

TEST(CWaitEvent, ASignalWakesAWaiterThoughItIsResetAtOnce) {
    CWaiter event;
    EXPECT_EQ(event.wait(1), 2);
    int waited = -1, result = 0;
    const int task = spawnUntilItWaits("waiter", [&] {
        waited = event.wait(10);
        result = event.result;
        return 0;
    });
    event.result = -1;
    event.signal();
    event.reset();
    EXPECT_EQ(taskJoin(task, 5s), 0);
    EXPECT_EQ(waited, 0);
    EXPECT_EQ(result, -1);
    event.signal();
    EXPECT_EQ(event.wait(0), 0);
    EXPECT_EQ(event.wait(0), 0) << "it stays signalled";
}

TEST(Trigger, GivesItsSemaphoreOnceOrAgainAndAgain) {
    triggerInit();
    const int steady = semBCreate(0, 0), single = semBCreate(0, 0);
    const int repeated = triggerConnect(2, steady, false), once = triggerConnect(2, single, true);
    triggerStart(repeated);
    triggerStart(once);
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(semTake(steady, 10s), 0);
    EXPECT_EQ(semTake(single, 10s), 0);
    EXPECT_EQ(semTake(single, 50ms), -1);
    EXPECT_EQ(triggerDisconnect(repeated), 0);
    int connected = 0;
    while (triggerConnect(1, steady, false) != -1)
        ++connected;
    EXPECT_EQ(connected, 5);
    EXPECT_EQ(triggerStart(5), -1);
    EXPECT_GE(triggerTickCount(), 6u);
    sysAuxClkDisable();
}

}  // namespace
