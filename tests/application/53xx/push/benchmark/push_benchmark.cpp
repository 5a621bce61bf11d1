#include <benchmark/benchmark.h>

#include "core/messages/to/topLine.h"
#include "tests/application/53xx/push/runningPushService.h"

namespace {

// Measures the time from a push server's POST until the status line has the text, including the phone's download of it.
void pushText(benchmark::State& state) {
    RunningPushService phone;
    for (auto _ : state) {
        phone.push("topline", "/text");
        if (!phone.next(TASK_TOPLINE, TOP_LINE_PUSH))
            state.SkipWithError("no text has come");
    }
}
BENCHMARK(pushText)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
