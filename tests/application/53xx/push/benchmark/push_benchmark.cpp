#include <benchmark/benchmark.h>

#include "core/messages/to/topLine.h"
#include "tests/application/53xx/push/runningPushService.h"

namespace {

// From the post of a push server until the status line has the text, which the phone fetches in between.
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
