// What a user waits for, from the call of the application to the pixels. On a desk machine the medians should stay
// below 10 ms for a scrolled line, 5 ms for a changed one and 16 ms for another screen.
#include <benchmark/benchmark.h>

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

void scrollByOneLine(benchmark::State& state) {
    constexpr int LINES = 250;
    DisplayPicture display(MODELTYPE5341);
    ContactScreen contacts(manyContacts(LINES));
    contacts.show();
    contacts.panel.selectLine(contacts.panel.getScreenLineCount(), true);
    display.paint();
    int direction = CScrollPanel::SCROLL_DOWN;
    for (auto _ : state) {
        if (contacts.panel.getSelectedLine() == LINES - 1)
            direction = CScrollPanel::SCROLL_UP;
        else if (contacts.panel.getSelectedLine() == 0)
            direction = CScrollPanel::SCROLL_DOWN;
        contacts.panel.scroll(direction, 1, true);
        display.paint();
    }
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

BENCHMARK(scrollByOneLine)->Unit(benchmark::kMicrosecond);
BENCHMARK(changeOneLine)->Unit(benchmark::kMicrosecond);
BENCHMARK(showAnotherScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
