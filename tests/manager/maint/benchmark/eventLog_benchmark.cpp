// Measures what a log call costs the calling task. Targets: 5 microseconds if its level is not recorded, 15 if it is.
// As on the phone, a call reads the settings, prints its line immediately (here to /dev/null) and wakes the maintenance
// task.
#include "core/log/eventLog.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdio>

#include "core/log/blackBox.h"
#include "core/log/maintenanceReport.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"
#include "manager/maint/logServer.h"
#include "manager/maint/maintenanceTask.h"
#include "platform/files/phonePath.h"
#include "tests/support/caughtUp.h"
#include "tests/support/temporaryRoot.h"

namespace {

using Clock = std::chrono::steady_clock;

constexpr int LEVEL = 4;

// Waits until all messages are handled: a full queue would make the next call look cheap.
void waitForMaintenance() {
    waitForQueuedMessages(TASK_MOAM);
}

void logCall(benchmark::State& state, int threshold) {
    static const TemporaryRoot root;
    setPhoneRoot(root.path());
    FILE* console = std::fopen("/dev/null", "w");
    std::swap(stdout, console);
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    logServerLevel.bind(LogServer::threshold);
    setTaskMsgQId(TASK_MOAM, msgQCreate(100));
    const int maintenance = taskSpawn("tMoam", 201, 0, 0, tMoam);
    sendToTask(TASK_MOAM, SYSTEM_INIT, {});
    logFailure("The first call reads the logger's file");
    waitForMaintenance();

    CBlackBox::SetThreshold(threshold);
    for (auto _ : state) {
        const Clock::time_point start = Clock::now();
        logFailure("The call server does not answer");
        state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
        if (LEVEL < threshold)
            waitForMaintenance();
    }

    taskDelete(maintenance);
    taskJoin(maintenance, WAIT_FOREVER);
    std::swap(stdout, console);
    std::fclose(console);
}
BENCHMARK_CAPTURE(logCall, notRecorded, LEVEL)->UseManualTime()->Iterations(20000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(logCall, recorded, LEVEL + 1)->UseManualTime()->Iterations(20000)->Unit(benchmark::kMicrosecond);

}  // namespace
