// What the store costs its readers, and the phone's start.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "manager/data/CDataMgr.h"
#include "manager/data/settingTable.h"
#include "platform/phonePath.h"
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

void readNumber(benchmark::State& state) {
    CDataMgr& store = phoneStore();
    uint16_t value = 0;
    for (auto _ : state) {
        store.getValue_ushort(eDATA_DSCPAUD, value);
        benchmark::DoNotOptimize(value);
    }
}
BENCHMARK(readNumber)->Threads(1)->Threads(8)->UseRealTime();

void readText(benchmark::State& state) {
    CDataMgr& store = phoneStore();
    std::string text;
    for (auto _ : state) {
        store.getValue_str(eDATA_NVPHONEXT, text);
        benchmark::DoNotOptimize(text);
    }
}
BENCHMARK(readText)->Threads(1)->Threads(8)->UseRealTime();

// With every setting in the file.
void start(benchmark::State& state) {
    CDataMgr& store = phoneStore();
    for (const SettingSpec& setting : allSettings())
        store.markSetByUser(setting.tag);
    store.writeFlash();
    for (auto _ : state) {
        CDataMgr started;
        started.init();
    }
}
BENCHMARK(start)->Unit(benchmark::kMillisecond);

}  // namespace
