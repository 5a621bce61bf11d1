// Measures the time from a key on the keypad device until its pixels are painted: through "tKeyScan", "tUIMgr" and an
// application that scrolls its list. Target for the median: 20 ms.
#include <benchmark/benchmark.h>

#include <vector>

#include "tests/application/uimgr/benchmark/latencies.h"
#include "tests/application/uimgr/phoneTasks.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/support/displayPicture.h"

namespace {

constexpr int KEYS = 150;  // few enough not to be dropped

std::vector<ContactScreen::Contact> manyContacts() {
    std::vector<ContactScreen::Contact> contacts;
    for (int i = 0; i < KEYS + 20; ++i) {
        const std::string number = std::to_string(4000 + i);
        contacts.push_back({u"Conference room", {number.begin(), number.end()}});
    }
    return contacts;
}

void keyToPixels(benchmark::State& state) {
    PhoneTasks phone;
    DisplayPicture display(MODELTYPE5341);
    ContactScreen contacts(manyContacts());
    phone.bringToFront(UIAPP_CONTACTS);
    contacts.show();
    const int scrolled = semBCreate(0, 0);
    const int application = taskSpawn("tAddrBk", 150, 0, 0, [&] {
        while (!taskStopRequested()) {
            if (phone.next(TASK_ADDRBK) != "press down")
                continue;
            contacts.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
            semGive(scrolled);
        }
        return 0;
    });

    Latencies latencies(state);
    for (auto _ : state) {
        const QImage before = display.paint().copy();
        latencies.start();
        phone.move(KEY_NavDown, true);
        semTake(scrolled, 1s);
        const QImage& after = display.paint();
        latencies.stop();
        phone.move(KEY_NavDown, false);
        if (after == before) {
            state.SkipWithError("The key changed no pixel");
            break;
        }
    }

    taskDelete(application);
    taskJoin(application, WAIT_FOREVER);
    semDelete(scrolled);
    CViewManager::getInstance()->reset();
}
BENCHMARK(keyToPixels)->Iterations(KEYS)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
