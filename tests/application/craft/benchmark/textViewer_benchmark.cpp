// Measures the time from a key in the viewer of all 1264 texts until its pixels are painted. Target: 5 ms.
#include <benchmark/benchmark.h>

#include "application/craft/craftMenu.h"
#include "application/craft/procedures/textViewer.h"
#include "core/keys/keyCodes.h"
#include "manager/graphics/screen/viewManager.h"
#include "tests/application/uimgr/benchmark/latencies.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

constexpr MenuScreenRow SCREENS[] = {
    {CraftScreenId::mainMenu, CraftScreenId::none, [] { return std::unique_ptr<MenuScreen>(new TextViewer); }}};

void textViewer(benchmark::State& state) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    DisplayPicture display(MODELTYPE5341);
    MenuHost menu(UIAPP_CRAFT, SCREENS);
    menu.showScreen(CraftScreenId::mainMenu);
    menu.display();
    CViewManager::getInstance()->showScreen(TASK_CRAFT);
    display.paint();

    Latencies latencies(state);
    for (auto _ : state) {
        latencies.start();
        menu.handleKey(KEY_NavDown);
        menu.display();
        display.paint();
        latencies.stop();
    }
}
BENCHMARK(textViewer)->Iterations(500)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
