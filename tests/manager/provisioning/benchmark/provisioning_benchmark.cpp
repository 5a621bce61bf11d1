/*
 * Measures how long a settings script takes to run and how quickly a transfer ends once it is
 * cancelled.
 */
#include <benchmark/benchmark.h>

#include <future>

#include "manager/provisioning/http/httpInterface.h"
#include "manager/provisioning/script/runScript.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"
#include "tests/support/webServer.h"

namespace {

void scriptOfAThousandLines(benchmark::State& state) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    std::string script;
    // Five lines in 200 rounds make the thousand. The jump is taken only for group 7.
    for (int i = 0; i < 200; ++i)
        script += "SET MCIPADD 10.0.0.1,10.0.0.2\nSET MSGNUM " + std::to_string(i) +
                  "\nSET PHNCC 49\nIF $GROUP SEQ 7 GOTO END\nSET DSCPAUD 46\n";
    for (auto _ : state)
        IPTrunScript(script);
}
BENCHMARK(scriptOfAThousandLines)->Unit(benchmark::kMillisecond)->Iterations(20);

void cancelATransfer(benchmark::State& state) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    const WebServer silent([](const WebRequest&) { return ""; });
    CHTTPInterface client;
    CHTTPResponse response;
    for (auto _ : state) {
        state.PauseTiming();
        auto result = std::async(std::launch::async, [&] { return client.RequestURL(silent.url(), {}, response); });
        // Gives the other thread time to get into the transfer, so that there is something to
        // cancel.
        taskDelay(100ms);
        state.ResumeTiming();
        client.CancelRequest(true);
        // Belongs to the measured time, which ends when RequestURL() has returned.
        result.wait();
    }
}
// Real time counts here, because the processor time of this thread would leave out its waiting.
BENCHMARK(cancelATransfer)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(20);

}  // namespace
