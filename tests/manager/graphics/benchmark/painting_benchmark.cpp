// Measures the time from a change in an application's task to the pixels of the window, on the 480 x 272 display.
// Targets for the medians: 5 ms for a line, 10 ms for a scrolled list and 16 ms for the whole screen. Nothing should be
// painted while nothing changes.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <atomic>
#include <functional>

#include "manager/graphics/screen/topLine.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/support/windowWatcher.h"

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

constexpr int CHANGES = 300;

// Shows a list below the top line in the window.
struct Phone {
    Phone() {
        CViewManager::getInstance()->createPermanentWidgets();
        CViewManager::getInstance()->getTopLine()->setInfoText(u"4711");
        screen.show();
        window.watchFor(200ms);
    }
    ~Phone() { CViewManager::getInstance()->reset(); }

    WindowWatcher window{MODELTYPE5341};
    ContactScreen screen{contactsInManyScripts()};
};

// Another task makes each change while the GUI task sleeps.
void measure(benchmark::State& state, WindowWatcher& window, const std::function<void()>& change) {
    const int next = semBCreate(0, 0);
    std::atomic<Clock::time_point> start;
    const int application = taskSpawn("tApplication", 150, 0, 0, [&] {
        while (semTake(next, WAIT_FOREVER) == 0 && taskDelay(20ms) == 0) {
            start = Clock::now();
            change();
        }
        return 0;
    });
    std::vector<double> milliseconds;
    for (auto _ : state) {
        semGive(next);
        if (!window.awaitPaint())
            state.SkipWithError("The window shows no change");
        const std::chrono::duration<double, std::milli> time = Clock::now() - start.load();
        state.SetIterationTime(time.count() / 1000);
        milliseconds.push_back(time.count());
        window.watchFor(10ms);
    }
    taskDelete(application);
    taskJoin(application, WAIT_FOREVER);
    semDelete(next);
    std::ranges::sort(milliseconds);
    state.counters["median ms"] = milliseconds[milliseconds.size() / 2];
    state.counters["worst ms"] = milliseconds.back();
}

void lineToPixels(benchmark::State& state) {
    Phone phone;
    measure(state, phone.window, [&] {
        phone.screen.contacts[2].number.back() ^= 1;
        phone.screen.panel.InvalidateLine(2, true);
    });
}
BENCHMARK(lineToPixels)->Iterations(CHANGES)->UseManualTime()->Unit(benchmark::kMillisecond);

// Scrolls down a long list from the last row of the screen, so that every row moves.
constexpr int LONG_LIST = 250;
void scrollToPixels(benchmark::State& state) {
    Phone phone;
    CScrollPanel& panel = phone.screen.panel;
    for (size_t i = 0; std::ssize(phone.screen.contacts) < LONG_LIST; ++i)
        phone.screen.contacts.push_back(phone.screen.contacts[i]);
    panel.setNumOfLines(LONG_LIST, 0, true);
    panel.selectScreenLine(panel.getScreenLineCount() - 1, true);
    phone.window.watchFor(200ms);
    measure(state, phone.window, [&] { panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true); });
    if (panel.getFirstVisibleLine() != state.iterations())
        state.SkipWithError("The list has not moved by a line each time");
}
BENCHMARK(scrollToPixels)->Iterations(LONG_LIST - 10)->UseManualTime()->Unit(benchmark::kMillisecond);

// Lays out and draws the top line, title, rows and soft keys again.
void wholeScreenToPixels(benchmark::State& state) {
    Phone phone;
    bool other = false;
    measure(state, phone.window, [&] {
        DisplayLock lock;
        phone.screen.panel.setTitle((other = !other) ? u"Favourites" : u"Contacts", true);
        Scene& scene = Scene::instance();
        scene.invalidate(CRect::ofSize(0, 0, scene.width(), scene.height()));
    });
}
BENCHMARK(wholeScreenToPixels)->Iterations(CHANGES)->UseManualTime()->Unit(benchmark::kMillisecond);

void whileNothingChanges(benchmark::State& state) {
    Phone phone;
    for (auto _ : state) {
        const auto [paints, wakeUps] = phone.window.watchFor(10s);
        state.counters["paints"] = paints;
        state.counters["wake-ups"] = static_cast<double>(wakeUps);
    }
}
BENCHMARK(whileNothingChanges)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

}  // namespace
