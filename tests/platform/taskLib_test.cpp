/*
 * Runs the task layer's queues, semaphores, handles, timers and task deletion against real tasks,
 * with the test's own thread as the other party. Most tests follow one path: spawnUntilItWaits
 * starts a task that blocks, the test then sends, gives, flushes or deletes, and taskJoin waits
 * for the task to end. Results come back through captured local variables, so these may be read,
 * or go out of scope, only after the join. Failures show as -1, with the reason in errnoGet().
 */
#include "platform/tasks/taskLib.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <poll.h>
#include <signal.h>

#include <atomic>
#include <cerrno>

#include "tests/support/sleepingTask.h"

namespace {

constexpr auto LONG = 10s;  // more than any of these tests should take

// Drops the message and passes on only the result, for waits where the outcome alone matters.
int receiveAny(int queue, Deadline deadline) {
    std::any message;
    return msgQReceive(queue, message, deadline);
}

// Folds a failure into the returned text, so that one comparison covers both a message and an
// error code. The queue must carry std::string messages, since any_cast throws on any other type.
std::string receiveText(int queue, Deadline deadline = NO_WAIT) {
    std::any text;
    return msgQReceive(queue, text, deadline) < 0 ? "error " + std::to_string(errnoGet())
                                                  : std::any_cast<std::string>(text);
}

// A failed ASSERT leaves only this helper, not the calling test. As it never waits, the queue must
// have room.
void sendText(int queue, const std::string& text, int priority = MSG_PRI_NORMAL) {
    ASSERT_EQ(msgQSend(queue, text, NO_WAIT, priority), 0);
}

// Has to be built exactly as receiveText() builds its error text.
const std::string TIMED_OUT = "error " + std::to_string(S_objLib_OBJ_TIMEOUT);

TEST(MessageQueue, UrgentMessagesOvertakeTheOthers) {
    const int queue = msgQCreate(4);
    sendText(queue, "first");
    sendText(queue, "second");
    sendText(queue, "urgent", MSG_PRI_URGENT);
    sendText(queue, "most urgent", MSG_PRI_URGENT);
    // The four messages fill the queue, so a fifth times out although it is urgent: urgency
    // changes the order but makes no extra room.
    EXPECT_EQ(msgQSend(queue, "x", 20ms, MSG_PRI_URGENT), -1);
    EXPECT_EQ(errno, S_objLib_OBJ_TIMEOUT);
    EXPECT_EQ(errnoGet(), S_objLib_OBJ_TIMEOUT);

    // An urgent message goes to the very front, so the later of the two comes out first, while
    // normal ones keep the order in which they were sent.
    for (const char* expected : {"most urgent", "urgent", "first", "second"})
        EXPECT_EQ(receiveText(queue), expected);
    EXPECT_EQ(receiveText(queue, 20ms), TIMED_OUT);
}

TEST(MessageQueue, ReceivingIsNotDisturbedBySignals) {
    struct sigaction quiet {
    }, before{};
    // The default action of SIGUSR1 would end the process. Without SA_RESTART in the flags, a
    // system call that the signal interrupts may return early with EINTR, which the receive has to
    // survive.
    quiet.sa_handler = [](int) {};
    sigaction(SIGUSR1, &quiet, &before);
    const int queue = msgQCreate(1);
    // Written by the task while the test polls it, hence atomic. Zero means that the task has not
    // started yet.
    std::atomic<pthread_t> receiver{0};
    std::string received;
    const int task = taskSpawn("receiver", 100, 0, 0, [&] {
        receiver = pthread_self();
        received = receiveText(queue, LONG);
        return 0;
    });
    while (receiver == 0)
        taskDelay(10ms);
    for (int i = 0; i < 5; ++i) {
        taskDelay(10ms);
        pthread_kill(receiver, SIGUSR1);
    }
    sendText(queue, "still here");
    EXPECT_EQ(taskJoin(task, LONG), 0);
    EXPECT_EQ(received, "still here");
    sigaction(SIGUSR1, &before, nullptr);
}

TEST(Handles, StaleOrForeignOnesAreErrors) {
    const int queue = msgQCreate(1);
    const int semaphore = semMCreate(9);
    // Each handle exists but is of the wrong kind for the call.
    EXPECT_EQ(semTake(queue, NO_WAIT), -1);
    EXPECT_EQ(msgQNumMsgs(semaphore), -1);
    ASSERT_EQ(msgQDelete(queue), 0);
    const int next = msgQCreate(1);
    // If the new queue got the old handle, whoever still held that one would reach a stranger's
    // queue.
    EXPECT_NE(next, queue);
    for (int id : {queue, 0, -1, 0x7fffffff}) {
        // Cleared in each round, so that the code checked below comes from this send and not from
        // an earlier one.
        errnoSet(0);
        EXPECT_EQ(msgQSend(id, "x", NO_WAIT, 0), -1);
        EXPECT_EQ(errnoGet(), S_objLib_OBJ_ID_ERROR);
    }
}

// Waits that end when the task is told to stop. Waits for locks do not.
struct StoppedWait {
    const char* name;
    // Must return -1 when the stop ends it; any other result fails the test.
    std::function<int()> wait;
};

TEST(TaskDelete, EndsAllWaitsButThoseForLocks) {
    const int queue = msgQCreate(1);
    const int event = semBCreate(0, 0);
    const int lock = semBCreate(0, 1);
    const int mutex = semMCreate(13);
    const StoppedWait waits[] = {
        {"receive", [&] { return receiveAny(queue, WAIT_FOREVER); }},
        {"delay", [] { return taskDelay(LONG); }},
        {"event", [&] { return semTake(event, WAIT_FOREVER); }},
        {"descriptor",
         [] {
             pollfd stop{taskStopDescriptor(), POLLIN, 0};
             // The stop makes the descriptor readable, and poll's 1 is turned into the -1 that the
             // other waits return. Ten seconds without a stop give 0 and so a failure.
             return poll(&stop, 1, 10000) == 1 ? -1 : 0;
         }},
    };
    for (const auto& [name, wait] : waits) {
        int first = 0, again = 0, locked = -1;
        // Both are taken before the task exists, so that it is sure to block on them once its two
        // waits have ended.
        semTake(lock, WAIT_FOREVER);
        semTake(mutex, WAIT_FOREVER);
        const int task = spawnUntilItWaits(name, [&, &wait = wait] {
            first = wait();
            // The request to stop stays in force, so a second wait has to fail as well instead of
            // blocking anew.
            again = wait();
            locked = semTake(lock, LONG) + semTake(mutex, LONG) + semGive(mutex) + semGive(lock);
            return 0;
        });
        EXPECT_EQ(taskNameToId(name), task);
        EXPECT_EQ(taskDelete(task), 0);
        EXPECT_EQ(taskNameToId(name), -1) << "its name is free for a successor at once";
        // The task has been told to stop but cannot end while this thread holds the locks, so the
        // short join must time out. The gives below let it finish.
        EXPECT_EQ(taskJoin(task, 50ms), -1) << "it waits for the locks";
        semGive(mutex);
        semGive(lock);
        EXPECT_EQ(taskJoin(task, LONG), 0) << name;
        EXPECT_EQ(first, -1) << name;
        EXPECT_EQ(again, -1) << name;
        EXPECT_EQ(locked, 0) << name;
        // The task has ended and been joined, so its handle is no longer valid.
        EXPECT_EQ(taskDelete(task), -1);
    }
}

TEST(TaskDelete, LeavesWhatComesAfterwardsToOthers) {
    const int queue = msgQCreate(1), event = semBCreate(SEM_Q_FIFO, SEM_EMPTY);
    // Whether the receiver has already left its wait when the message arrives depends on
    // scheduling, so the sequence is repeated to meet both cases. In either one, the message and
    // the give must not be used up by a task that was deleted before they came.
    for (int round = 0; round < 10; ++round) {
        const int receiver = spawnUntilItWaits("receiver", [&] { return receiveAny(queue, LONG); });
        taskDelete(receiver);
        sendText(queue, "for the next");
        taskJoin(receiver, LONG);
        EXPECT_EQ(receiveText(queue), "for the next");

        const int waiter = spawnUntilItWaits("waiter", [&] { return semTake(event, LONG); });
        taskDelete(waiter);
        semGive(event);
        taskJoin(waiter, LONG);
        EXPECT_EQ(semTake(event, NO_WAIT), 0);
    }
}

TEST(TaskExit, EndsTheTaskAndReleasesWhatItHolds) {
    const auto held = std::make_shared<int>();
    // The return type is spelled out because the body has no return statement from which it could
    // be deduced.
    const int task = taskSpawn("leaving", 100, 0, 0, [&]() -> int {
        const auto copy = held;
        taskExit(0);
    });
    EXPECT_EQ(taskJoin(task, LONG), 0);
    // Only the test's own reference is left, which shows that taskExit destroyed the local copy in
    // the task.
    EXPECT_EQ(held.use_count(), 1);
}

TEST(Deleting, AQueueOrASemaphoreReleasesThoseWhoWait) {
    const int empty = msgQCreate(1), full = msgQCreate(1);
    const int event = semBCreate(SEM_Q_FIFO, SEM_EMPTY), lock = semBCreate(SEM_Q_FIFO, SEM_FULL);
    // With its single place taken, the queue makes the next sender wait. Likewise, taking the lock
    // below makes the next taker wait.
    sendText(full, "x");
    semTake(lock, NO_WAIT);
    const struct {
        TaskBody wait;
        TaskBody remove;
    } cases[] = {
        {[&] { return receiveAny(empty, WAIT_FOREVER); }, [&] { return msgQDelete(empty); }},
        {[&] { return msgQSend(full, "y", WAIT_FOREVER, MSG_PRI_NORMAL); }, [&] { return msgQDelete(full); }},
        {[&] { return semTake(event, WAIT_FOREVER); }, [&] { return semDelete(event); }},
        {[&] { return semTake(lock, WAIT_FOREVER); }, [&] { return semDelete(lock); }},
    };
    for (const auto& c : cases) {
        int error = 0;
        // Stays 0 if the wait succeeds, so the check below also catches a wait that ended without
        // an error. The join still yields 0 although the body returns a nonzero code: it reports
        // whether the task ended, not what it returned.
        const int task = spawnUntilItWaits("waiter", [&] { return error = c.wait() == -1 ? errnoGet() : 0; });
        EXPECT_EQ(c.remove(), 0);
        ASSERT_EQ(taskJoin(task, LONG), 0);
        EXPECT_EQ(error, S_objLib_OBJ_ID_ERROR);
        EXPECT_EQ(c.remove(), -1);
    }
}

TEST(BinarySemaphore, ServesByArrivalOrByPriority) {
    // The tasks arrive as a, b, c with priorities 200, 50, 50. By arrival they are served as
    // "abc". By priority the lower number goes first and equals keep their order of arrival, which
    // gives "bca".
    for (const auto& [options, expected] : {std::pair{SEM_Q_FIFO, "abc"}, {SEM_Q_PRIORITY, "bca"}}) {
        const int semaphore = semBCreate(options, SEM_EMPTY);
        std::string served;
        std::vector<int> tasks;
        for (const auto& [name, priority] : {std::pair{'a', 200}, {'b', 50}, {'c', 50}}) {
            const auto takeTurn = [&, name = name] {
                // Each task passes the semaphore on when it has added its letter, so a single give
                // serves all three, and no two of them touch the string at once.
                semTake(semaphore, LONG);
                served += name;
                return semGive(semaphore);
            };
            // Returns only when the task waits, which fixes the order of arrival.
            tasks.push_back(spawnUntilItWaits("waiter", takeTurn, priority));
        }
        semGive(semaphore);
        for (const int task : tasks)
            taskJoin(task, LONG);
        EXPECT_EQ(served, expected);
    }
}

TEST(BinarySemaphore, AGiveGoesToTheOneWhoWaits) {
    const int semaphore = semBCreate(0, 1);
    // Without patience, the take below must fail while the waiter has yet to be served. With
    // patience it may succeed, but only after the waiter has had its turn and given the semaphore
    // back.
    for (const auto impatience : {0s, LONG}) {
        semTake(semaphore, WAIT_FOREVER);
        std::atomic<bool> served{false};
        const int task = spawnUntilItWaits("waiter", [&] {
            served = semTake(semaphore, LONG) == 0;
            return semGive(semaphore);
        });
        semGive(semaphore);
        const bool overtook = semTake(semaphore, impatience) == 0 && !served;
        EXPECT_FALSE(overtook) << impatience.count();
        EXPECT_EQ(taskJoin(task, LONG), 0);
        // Leaves the semaphore full for the next round, whether or not the take above succeeded.
        semGive(semaphore);
    }
}

TEST(BinarySemaphore, FlushWakesAllAndLeavesItEmpty) {
    const int semaphore = semBCreate(0, 0);
    std::atomic<int> woken{0};
    int tasks[3];
    for (int& task : tasks)
        task = spawnUntilItWaits("waiter", [&] { return woken += semTake(semaphore, LONG) == 0; });
    semFlush(semaphore);
    for (int task : tasks)
        taskJoin(task, LONG);
    EXPECT_EQ(woken, 3);
    // A flush releases the waiters without leaving anything for a later take, unlike a give.
    EXPECT_EQ(semTake(semaphore, NO_WAIT), -1);
}

TEST(MutexSemaphore, IsRecursiveAndGivenOnlyByItsHolder) {
    const int mutex = semMCreate(13);
    semTake(mutex, WAIT_FOREVER);
    EXPECT_EQ(semTake(mutex, NO_WAIT), 0);
    // Two takes need two gives: after this one the mutex is still held, so the other task can
    // neither take it nor give it. The second give below frees it, and a third one fails.
    semGive(mutex);
    int taken = 0, given = 0;
    taskJoin(taskSpawn("other", 100, 0, 0,
                       [&] {
                           taken = semTake(mutex, 20ms);
                           given = semGive(mutex);
                           return 0;
                       }),
             LONG);
    EXPECT_EQ(taken, -1);
    EXPECT_EQ(given, -1);
    EXPECT_EQ(semGive(mutex), 0);
    EXPECT_EQ(semGive(mutex), -1);
}

TEST(MutexSemaphore, DeletingItReleasesThoseWhoWait) {
    for (const bool byHolder : {true, false}) {
        const int mutex = semMCreate(13);
        semTake(mutex, WAIT_FOREVER);
        int taken = 0;
        const int waiter = spawnUntilItWaits("waiter", [&] { return taken = semTake(mutex, WAIT_FOREVER); });
        if (byHolder) {
            semDelete(mutex);
        } else {
            taskJoin(taskSpawn("deleter", 100, 0, 0, [&] { return semDelete(mutex); }), LONG);
            // Deletion by another task does not rob the holder: its give still succeeds once, and
            // only the next one reports an error.
            EXPECT_EQ(semGive(mutex), 0);
        }
        EXPECT_EQ(taskJoin(waiter, LONG), 0);
        EXPECT_EQ(taken, -1);
        EXPECT_EQ(semGive(mutex), -1);
    }
}

TEST(MutexSemaphore, ATimeOutBreaksADeadlock) {
    const int first = semMCreate(13), second = semMCreate(13);
    semTake(second, WAIT_FOREVER);
    int impatient = 0;
    // By the time this returns, the task holds the first mutex and waits for the second, which the
    // test holds. The test's wait for the first then closes the circle, and only the time-out
    // after one second opens it again.
    const int task = spawnUntilItWaits("impatient", [&] {
        semTake(first, WAIT_FOREVER);
        impatient = semTake(second, 1s);
        return semGive(first);
    });
    EXPECT_EQ(semTake(first, WAIT_FOREVER), 0);
    EXPECT_EQ(taskJoin(task, LONG), 0);
    EXPECT_EQ(impatient, -1);
    semGive(first);
    semGive(second);
}

// Global because a timer routine gets nothing but an integer argument. It must be set before the
// first timer starts.
int timerReports;

void report(intptr_t argument) {
    // Timer routines are expected to run outside any task, where taskIdSelf() is 0. Otherwise the
    // suffix makes the comparison with the expected text fail.
    sendText(timerReports, std::to_string(argument) + (taskIdSelf() == 0 ? "" : " in a task"));
}

TEST(Timer, RunsOnceInItsOrderAndNotWhenCancelled) {
    timerReports = msgQCreate(8);
    // No other timer routine can run while this one does, however long it takes.
    const WdRoutine arrange = [](intptr_t own) {
        const int late = wdCreate(), early = wdCreate(), cancelled = wdCreate(), deleted = wdCreate();
        wdStart(early, 20ms, report, 2);
        wdStart(late, 0ms, report, 0);
        wdStart(late, 80ms, report, 1);  // replaces the previous start
        wdStart(cancelled, 10ms, report, 3);
        wdStart(deleted, 10ms, report, 4);
        EXPECT_EQ(wdCancel(cancelled), 0);
        EXPECT_EQ(wdDelete(deleted), 0);
        EXPECT_EQ(wdStart(deleted, 10ms, report, 5), -1);
        // A timer may be deleted from within its own routine; its handle arrives as the argument.
        EXPECT_EQ(wdDelete(static_cast<int>(own)), 0);
    };
    const int arranger = wdCreate();
    wdStart(arranger, 0ms, arrange, arranger);
    EXPECT_EQ(receiveText(timerReports, LONG), "2");
    EXPECT_EQ(receiveText(timerReports, LONG), "1");
    EXPECT_EQ(receiveText(timerReports, 50ms), TIMED_OUT);
}

}  // namespace
