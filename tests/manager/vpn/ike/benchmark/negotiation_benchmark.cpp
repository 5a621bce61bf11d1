// Measures the time from the first message to a pair of SAs, with both peers on this machine.
#include <benchmark/benchmark.h>

#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

void negotiate(benchmark::State& state) {
    IkeTunnel tunnel = tunnelTo(GATEWAY);
    tunnel.group = static_cast<uint16_t>(state.range(0));
    IkeTunnel answered = tunnelTo(PHONE);
    answered.group = tunnel.group;
    for (auto _ : state) {
        TwoEnds ends;
        ends.gateway.engine.setTunnel(answered);
        if (!ends.connect(tunnel))
            state.SkipWithError("no tunnel");
    }
}
BENCHMARK(negotiate)->Arg(1)->Arg(2)->Arg(14)->Unit(benchmark::kMillisecond);

}  // namespace
