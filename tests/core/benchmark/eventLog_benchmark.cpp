// What a log call costs its task: below 5 microseconds when its level is not recorded, below 15 when it is.
#include "core/eventLog.h"

#include <benchmark/benchmark.h>

#include <cstdio>

#include "core/log/CBlackBox.h"
#include "core/taskNumbers.h"
#include "platform/phonePath.h"
#include "platform/taskLib.h"
#include "tests/support/temporaryRoot.h"

static void logCall(benchmark::State& state) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    FILE* console = std::fopen("/dev/null", "w");
    std::swap(stdout, console);
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const int queue = msgQCreate(100, sizeof(MaintReportMsg), 0);
    setTaskMsgQId(TASK_MOAM, queue);
    const int reader = taskSpawn("tMoam", 201, 0, 0, [queue] {
        for (MaintReportMsg message; msgQReceive(queue, &message, sizeof message, WAIT_FOREVER) >= 0;) {
        }
        return 0;
    });

    CBlackBox::SetThreshold(static_cast<int>(state.range(0)));
    for (auto _ : state)
        logEvent("The call server does not answer", 4, 7);

    taskDelete(reader);
    taskJoin(reader, WAIT_FOREVER);
    std::swap(stdout, console);
    std::fclose(console);
}
BENCHMARK(logCall)->ArgName("threshold")->Arg(0)->Arg(5);
