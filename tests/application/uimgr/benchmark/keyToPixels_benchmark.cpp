// From a key on the keypad device to the pixels it changes: through "tKeyScan", "tUIMgr" and an application that
// scrolls its list. The median should stay below 20 ms.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <vector>

#include "tests/application/uimgr/phoneTasks.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/support/displayPicture.h"

namespace {

constexpr int KEYS = 150;  // all within what the phone takes at once

std::vector<ContactScreen::Contact> manyContacts() {
    return std::vector<ContactScreen::Contact>(KEYS + 20, {u"Conference room", u"4000"});
}

void keyToPixels(benchmark::State& state) {
    PhoneTasks phone;
    DisplayPicture display(MODELTYPE5341);
    ContactScreen contacts(manyContacts());
    contacts.show();
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
    phone.next(TASK_ADDRBK);
    const int application = taskSpawn("tAddrBk", 150, 0, 0, [&] {
        while (!taskStopRequested())
            if (phone.next(TASK_ADDRBK) == "press down")
                contacts.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
        return 0;
    });
    const int changed = semBCreate(0, 0);
    Scene::instance().setWakeUp([changed] { semGive(changed); });
    display.paint();

    std::vector<double> milliseconds;
    for (auto _ : state) {
        semTake(changed, NO_WAIT);
        const auto start = std::chrono::steady_clock::now();
        phone.move(KEY_NavDown, true);
        if (semTake(changed, sysClkRateGet()) != 0)
            state.SkipWithError("The key changed nothing");
        display.paint();
        const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
        milliseconds.push_back(time.count());
        phone.move(KEY_NavDown, false);
    }
    std::ranges::sort(milliseconds);
    state.counters["median ms"] = milliseconds[milliseconds.size() / 2];
    state.counters["worst ms"] = milliseconds.back();

    taskDelete(application);
    taskJoin(application, WAIT_FOREVER);
    Scene::instance().setWakeUp(nullptr);
    semDelete(changed);
    CViewManager::getInstance()->reset();
}
BENCHMARK(keyToPixels)->Iterations(KEYS)->Unit(benchmark::kMillisecond);

}  // namespace
