/*
 * Puts the task layer under load and checks by counting that nothing is lost, doubled or
 * reordered. In the first test forty tasks send to each other, share two locks and restart timers
 * until they are told to stop, and the books are compared once all are joined. The second passes
 * numbers through a queue of one while receivers come and go. The last checks that a join waits
 * for the cleanup of thread-specific data.
 */
#include <gtest/gtest.h>
#include <pthread.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <vector>

#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int TASKS = 40;
// Not a valid index, so timer messages must be sorted out before receivedFrom is used.
constexpr int FROM_TIMER = -1;
constexpr auto LONG = 30s;

struct Message {
    int sender;
    int number;
};

// The counters are atomic because the test reads them while the tasks run. The two arrays belong
// to the worker's own task and may be read by others only after it has been joined.
struct Worker {
    int task = 0;
    int queue = msgQCreate(4);
    int timer = wdCreate();
    std::atomic<int> timerRuns{0};
    std::atomic<int> timeOuts{0};
    std::atomic<int> rounds{0};
    std::array<int, TASKS> sentTo{};
    std::array<int, TASKS> receivedFrom{};
};
std::array<Worker, TASKS> workers;

void rearmAndPost(intptr_t self) {
    Worker& worker = workers[self];
    ++worker.timerRuns;
    const Message message{FROM_TIMER, 0};
    // Must not wait, as this runs as a timer routine. A message that finds the queue full is
    // simply dropped, which is why these are not counted.
    msgQSend(worker.queue, message, NO_WAIT, MSG_PRI_URGENT);
    // Varies the period by worker: 20, 30 or 40 ms, for instance 30 ms for worker 4, as 4 % 3 is
    // 1.
    wdStart(worker.timer, 20ms + self % 3 * 10ms, rearmAndPost, self);
}

// The messages of each sender must arrive once and in order.
void receiveAll(Worker& worker, std::chrono::milliseconds time) {
    for (std::any value; msgQReceive(worker.queue, value, time) == 0;) {
        const auto got = std::any_cast<Message>(value);
        if (got.sender != FROM_TIMER) {
            // The number expected is the count of messages received so far from that sender, so a
            // gap, a repetition or a swap shows at once.
            EXPECT_EQ(got.number, worker.receivedFrom[got.sender]++);
        }
    }
    // Adds one only for a real wait that ran out, not for a mere emptying of the queue or a wait
    // that ended for another reason.
    worker.timeOuts += time > 0ms && errnoGet() == S_objLib_OBJ_TIMEOUT;
}

// Every task sends to all others in turn, sometimes waits until a timeout, shares a lock and restarts its timer until
// it is told to stop.
int work(int self, int lock, int& shared) {
    Worker& worker = workers[self];
    for (int round = 0; !taskStopRequested(); round = ++worker.rounds) {
        // Moves on by one task each round: task 5 in round 37 sends to 42 % 40, which is task 2.
        const int to = (self + round) % TASKS;
        const Message message{self, worker.sentTo[to]};
        // The count advances only on success, so a send that finds the queue full leaves no gap in
        // the numbers.
        if (msgQSend(workers[to].queue, message, round % 2 * 10ms, MSG_PRI_NORMAL) == 0)
            ++worker.sentTo[to];
        receiveAll(worker, round % 3 == 0 ? 10ms : 0ms);
        // Has to succeed even if the stop arrives meanwhile, or the plain int below would be
        // changed without the lock.
        EXPECT_EQ(semTake(lock, WAIT_FOREVER), 0);
        ++shared;
        semGive(lock);
        if (round % 50 == 0)
            wdStart(worker.timer, 10ms, rearmAndPost, self);
    }
    return 0;
}

bool hasDoneEverything(const Worker& worker) {
    // More than 160 rounds means that the worker has addressed each task at least four times.
    return worker.rounds > 4 * TASKS && worker.timeOuts > 0 && worker.timerRuns > 10;
}

TEST(TaskLayer, FortyTasksWorkTogetherAndEndWhenAsked) {
    const int locks[] = {semMCreate(13), semBCreate(SEM_Q_FIFO, SEM_FULL)};
    int shared[2] = {};
    // Even tasks share the mutex and the first counter, odd ones the binary semaphore and the
    // second.
    for (int i = 0; i < TASKS; ++i)
        workers[i].task =
            taskSpawn("t" + std::to_string(i), 100, 0, 0, [&, i] { return work(i, locks[i % 2], shared[i % 2]); });
    const Deadline deadline = Deadline::in(std::chrono::seconds(60));
    while (!std::ranges::all_of(workers, hasDoneEverything) && !deadline.passed())
        taskDelay(100ms);
    EXPECT_FALSE(deadline.passed());
    for (const Worker& worker : workers)
        EXPECT_EQ(taskDelete(worker.task), 0);
    for (const Worker& worker : workers)
        ASSERT_EQ(taskJoin(worker.task, LONG), 0);

    int rounds = 0;
    for (int to = 0; to < TASKS; ++to) {
        // The timer goes first so that it posts no more, then the messages left in the queue are
        // counted, and only then is the queue deleted.
        wdDelete(workers[to].timer);
        receiveAll(workers[to], 0ms);
        msgQDelete(workers[to].queue);
        rounds += workers[to].rounds;
        for (int from = 0; from < TASKS; ++from)
            EXPECT_EQ(workers[to].receivedFrom[from], workers[from].sentTo[to]) << from << " to " << to;
    }
    // Each round adds one under a lock, so a smaller sum would mean that two tasks had been inside
    // at once.
    EXPECT_EQ(shared[0] + shared[1], rounds);
}

// No task has a timeout here, so a single lost wake-up blocks them all.
TEST(TaskLayer, NoWakeUpIsLostWhileReceiversComeAndGo) {
    constexpr int SENDERS = 4, MESSAGES = 500;
    // With room for a single message, senders and receivers keep blocking and waking each other.
    const int queue = msgQCreate(1), allArrived = semBCreate(SEM_Q_FIFO, SEM_EMPTY);
    std::atomic<int> arrived{0};
    const auto receive = [&] {
        for (std::any number; msgQReceive(queue, number, WAIT_FOREVER) == 0;)
            if (++arrived == SENDERS * MESSAGES)
                semGive(allArrived);
        return 0;
    };
    const auto send = [&] {
        for (int number = 0; number < MESSAGES; ++number)
            EXPECT_EQ(msgQSend(queue, number, WAIT_FOREVER, MSG_PRI_NORMAL), 0);
        return 0;
    };
    std::vector<int> tasks{taskSpawn("staying", 100, 0, 0, receive)};
    for (int i = 0; i < SENDERS; ++i)
        tasks.push_back(taskSpawn("sender", 100, 0, 0, send));
    for (int i = 0; i < 100; ++i) {
        const int passing = taskSpawn("passing", 100, 0, 0, receive);
        taskDelay(0ms);
        // May hit the receiver just as it is being woken; the message or free place it was woken
        // for must then still reach another task.
        taskDelete(passing);
        ASSERT_EQ(taskJoin(passing, LONG), 0);
    }
    EXPECT_EQ(semTake(allArrived, LONG), 0) << arrived;
    for (const int task : tasks) {
        taskDelete(task);
        ASSERT_EQ(taskJoin(task, LONG), 0);
    }
}

}  // namespace

// The display library frees its thread-specific data when a thread exits, and must not be shut down meanwhile.
TEST(TaskEnd, ComesAfterLibrariesHaveCleanedUpItsThread) {
    // Makes sure that the task layer's key is created before the library's.
    taskJoin(taskSpawn("tEarlier", 100, 0, 0, [] { return 0; }), LONG);
    static std::atomic<bool> cleanedUp;
    // Reset because the variable is static and keeps its value if the test is repeated in one
    // process.
    cleanedUp = false;
    pthread_key_t key;
    // The destructor takes 100 ms, so a join that returned too early would still find the flag
    // unset.
    ASSERT_EQ(pthread_key_create(&key, [](void*) { cleanedUp = usleep(100'000) == 0; }), 0);
    // The destructor runs only for a value that is not null; the address of the key serves as one.
    const int task = taskSpawn("tUser", 100, 0, 0, [&] { return pthread_setspecific(key, &key); });
    ASSERT_EQ(taskJoin(task, LONG), 0);
    EXPECT_TRUE(cleanedUp);
    pthread_key_delete(key);
}
