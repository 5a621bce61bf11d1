// Measures what the store costs its readers and the phone's startup.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "manager/data/dataMgr.h"
#include "manager/data/settingTable.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

CDataMgr& phoneStore() {
    static TemporaryRoot root;
    static CDataMgr store;
    static const bool started = [] {
        setPhoneRoot(root.path());
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata"));
        return store.init();
    }();
    (void)started;
    return store;
}

// Reports the time that one thread needs for a read. The column "Time" divides by the reads of all threads together.
void reportTimeOfARead(benchmark::State& state) {
    state.counters["eachRead"] = benchmark::Counter(static_cast<double>(state.iterations()),
                                                    benchmark::Counter::kAvgThreadsRate | benchmark::Counter::kInvert);
}

void readNumber(benchmark::State& state) {
    CDataMgr& store = phoneStore();
    uint16_t value = 0;
    for (auto _ : state) {
        store.getValue_ushort(eDATA_DSCPAUD, value);
        benchmark::DoNotOptimize(value);
    }
    reportTimeOfARead(state);
}
BENCHMARK(readNumber)->Threads(1)->Threads(8)->UseRealTime();

void readText(benchmark::State& state) {
    CDataMgr& store = phoneStore();
    std::string text;
    for (auto _ : state) {
        store.getValue_str(eDATA_UPGRADEFILE, text);
        benchmark::DoNotOptimize(text);
    }
    reportTimeOfARead(state);
}
BENCHMARK(readText)->Threads(1)->Threads(8)->UseRealTime();

// Loads a file that contains every setting.
void loadWholeFile(benchmark::State& state) {
    CDataMgr& store = phoneStore();
    for (const SettingSpec& setting : allSettings())
        store.storeAsSet(setting.tag, store.storedValue(setting.tag));
    if (!store.writeFlash())
        state.SkipWithError("there is no file to load");
    for (auto _ : state) {
        CDataMgr started;
        started.init();
    }
}
BENCHMARK(loadWholeFile)->Unit(benchmark::kMillisecond);

}  // namespace
