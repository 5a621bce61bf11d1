#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <vector>

#include "platform/tasks/taskLib.h"

namespace {

using Clock = std::chrono::steady_clock;

// Measures the time from sending in one task until the receiving task, which is waiting, continues.
void MessageHandOver(benchmark::State& state) {
    const int queue = msgQCreate(4);
    const int taken = semBCreate(0, 0);
    std::vector<double> microseconds;
    const int receiver = taskSpawn("receiver", 100, 0, 0, [&] {
        for (std::any message; msgQReceive(queue, message, WAIT_FOREVER) == 0;) {
            const auto sent = std::any_cast<Clock::time_point>(message);
            microseconds.push_back(std::chrono::duration<double, std::micro>(Clock::now() - sent).count());
            semGive(taken);
        }
        return 0;
    });
    for (auto _ : state) {
        const Clock::time_point now = Clock::now();
        msgQSend(queue, now, WAIT_FOREVER, MSG_PRI_NORMAL);
        semTake(taken, WAIT_FOREVER);
    }
    taskDelete(receiver);
    taskJoin(receiver, WAIT_FOREVER);
    msgQDelete(queue);
    const auto middle = microseconds.begin() + microseconds.size() / 2;
    std::nth_element(microseconds.begin(), middle, microseconds.end());
    state.counters["median_us"] = *middle;
}
BENCHMARK(MessageHandOver)->UseRealTime();

double processorSeconds() {
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_utime.tv_sec + usage.ru_stime.tv_sec + (usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) / 1e6;
}

// Measures the CPU load of forty tasks that wait for messages while a timer wakes one of them every second.
void FortyIdleTasks(benchmark::State& state) {
    static int queues[40];
    static int timer;
    int tasks[40];
    for (int i = 0; i < 40; ++i) {
        queues[i] = msgQCreate(4);
        tasks[i] = taskSpawn("idle", 100, 0, 0, [i] {
            std::any message;
            while (msgQReceive(queues[i], message, WAIT_FOREVER) == 0)
                wdStart(
                    timer, 1s, [](intptr_t q) { msgQSend(q, "tick", NO_WAIT); }, queues[i]);
            return 0;
        });
    }
    timer = wdCreate();
    msgQSend(queues[0], "tick", NO_WAIT);
    double used = 0, seconds = 0;
    for (auto _ : state) {
        const double before = processorSeconds();
        const Clock::time_point start = Clock::now();
        taskDelay(3s);
        used += processorSeconds() - before;
        seconds += std::chrono::duration<double>(Clock::now() - start).count();
    }
    state.counters["percent_of_a_core"] = 100 * used / seconds;
    for (int i = 0; i < 40; ++i) {
        taskDelete(tasks[i]);
        taskJoin(tasks[i], WAIT_FOREVER);
        msgQDelete(queues[i]);
    }
    wdDelete(timer);
}
BENCHMARK(FortyIdleTasks)->Iterations(1)->UseRealTime();

}  // namespace
