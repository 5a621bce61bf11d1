#include <gtest/gtest.h>

#include <atomic>

#include "core/offered/containers/blockingQueue.h"
#include "core/offered/threads/timeoutThread.h"
#include "core/offered/timers/clock.h"
#include "core/threads/semaphore.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/sleepingTask.h"

using Utils::CThread;
using Utils::CTimeoutThread;

namespace {

TEST(BlockingQueue, HandsEveryItemToOneReader) {
    constexpr int ITEMS = 500;
    CBlockingQueue<int> queue;
    std::atomic<int> sum = 0, ended = 0;
    CThread readers[3];
    for (CThread& reader : readers)
        reader.Start("tReader", [&] {
            while (const auto item = queue.pop(true))
                sum += *item;
            return ++ended;
        });
    for (int i = 1; i <= ITEMS; ++i)
        queue.push(std::make_unique<int>(i));
    while (sum != ITEMS * (ITEMS + 1) / 2)
        taskDelay(10ms);
    while (ended != 3) {
        queue.cancel();
        taskDelay(10ms);
    }
    EXPECT_EQ(queue.pop(false), nullptr);
}

TEST(Thread, IsAskedToEndWhenItsObjectGoes) {
    std::atomic<bool> ended = false;
    {
        CThread thread;
        EXPECT_EQ(thread.Start("tNone", nullptr), -1);
        EXPECT_FALSE(thread.isRunning());
        thread.Start("tWaiting", [&] {
            taskDelay(WAIT_FOREVER);
            ended = true;
            return 0;
        });
        EXPECT_TRUE(thread.isRunning());
    }
    EXPECT_TRUE(ended);
}

TEST(TimeoutThread, CallsItsObserverOnceOrUntilItIsStopped) {
    CSemaphore called;
    EXPECT_EQ(CTimeoutThread(9, [] {}).Run(), -1);
    EXPECT_EQ(CTimeoutThread(10, nullptr).Run(), -1);
    CTimeoutThread once(10, [&] { called.give(); });
    EXPECT_EQ(once.Run(), 0);
    called.take();
    CTimeoutThread again(
        10, [&] { called.give(); }, true);
    again.Run();
    for (int i = 0; i < 3; ++i)
        called.take();
    again.Stop();
}

TEST(Waiting, EndsWhenTheTaskIsAskedTo) {
    CWaitEvent event;
    CSemaphore semaphore;
    for (const TaskBody& wait : {TaskBody([&] { return event.wait(0); }), TaskBody([&] { return semaphore.take(); }),
                                 TaskBody([] { return msSleep(1'000'000); })}) {
        int result = 0;
        const int task = spawnUntilItWaits("waiter", [&] { return result = wait(); });
        taskDelete(task);
        ASSERT_EQ(taskJoin(task, 30s), 0);
        EXPECT_EQ(result, -1);
    }
}

}  // namespace
