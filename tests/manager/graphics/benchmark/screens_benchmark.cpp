// What a user waits for, from the call of the application to the pixels. On a desk machine the medians should stay
// below 10 ms for a scrolled line, 5 ms for a changed one and 16 ms for another screen.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "tests/manager/graphics/contactScreen.h"
#include "tests/support/displayPicture.h"

namespace {

std::vector<ContactScreen::Contact> manyContacts(int count) {
    std::vector<ContactScreen::Contact> contacts;
    while (static_cast<int>(contacts.size()) < count) {
        const std::string number = std::to_string(4000 + contacts.size());
        contacts.push_back({u"Conference room " + std::u16string(number.begin(), number.end()),
                            std::u16string(number.begin(), number.end())});
    }
    return contacts;
}

// Down and up a list of 250 lines, always from the row at the edge, so that every row moves.
void scrollByOneLine(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    constexpr int LINES = 250;
    DisplayPicture display(MODELTYPE5341);
    ContactScreen contacts(manyContacts(LINES));
    CScrollPanel& panel = contacts.panel;
    contacts.show();
    int direction = CScrollPanel::SCROLL_DOWN;
    std::vector<double> milliseconds;
    for (auto _ : state) {
        const int first = panel.getFirstVisibleLine();
        if (first == 0 || first == LINES - panel.getScreenLineCount())
            direction = first == 0 ? CScrollPanel::SCROLL_DOWN : CScrollPanel::SCROLL_UP;
        panel.selectScreenLine(direction == CScrollPanel::SCROLL_UP ? 0 : panel.getScreenLineCount() - 1, true);
        display.paint();

        const Clock::time_point start = Clock::now();
        panel.scroll(direction, 1, true);
        display.paint();
        const std::chrono::duration<double> time = Clock::now() - start;
        state.SetIterationTime(time.count());
        milliseconds.push_back(time.count() * 1000);
        if (panel.getFirstVisibleLine() == first)
            state.SkipWithError("The list has not moved");
    }
    std::ranges::sort(milliseconds);
    state.counters["median ms"] = milliseconds[milliseconds.size() / 2];
    CViewManager::getInstance()->reset();
}

void changeOneLine(benchmark::State& state) {
    DisplayPicture display(MODELTYPE5341);
    ContactScreen contacts(manyContacts(250));
    contacts.show();
    display.paint();
    for (auto _ : state) {
        contacts.contacts[2].number.back() ^= 1;
        contacts.panel.InvalidateLine(2, true);
        display.paint();
    }
    CViewManager::getInstance()->reset();
}

void showAnotherScreen(benchmark::State& state) {
    DisplayPicture display(MODELTYPE5341);
    ContactScreen first(manyContacts(250)), second(manyContacts(100), 1);
    first.show();
    int panelId = 0;
    for (auto _ : state) {
        CViewManager::getInstance()->setCurrentScrollPanel(ContactScreen::SCREEN, 0, panelId ^= 1);
        display.paint();
    }
    CViewManager::getInstance()->reset();
}

BENCHMARK(scrollByOneLine)->Iterations(1000)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(changeOneLine)->Unit(benchmark::kMicrosecond);
BENCHMARK(showAnotherScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
