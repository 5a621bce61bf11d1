/*
 * Starts one task object twice, waiting for isRunning() to turn false in between, because start()
 * has to succeed again once the body has returned.
 */
#include "core/threads/backgroundTask.h"

#include <gtest/gtest.h>

#include <atomic>

#include "tests/support/soon.h"

namespace {

TEST(BackgroundTask, StartsAgainOnceItsBodyHasReturned) {
    BackgroundTask task("again", 100);
    std::atomic<int> runs = 0;
    for (const int expected : {1, 2}) {
        ASSERT_TRUE(task.start([&] { return ++runs; }));
        ASSERT_TRUE(soon([&] { return !task.isRunning(); }));
        EXPECT_EQ(runs, expected);
    }
}

}  // namespace
