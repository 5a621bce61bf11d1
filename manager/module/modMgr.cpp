#include "manager/module/modMgr.h"

#include "application/uimgr/services/buttonModules.h"
#include "manager/data/setting.h"
#include "manager/module/moduleBoard.h"

namespace {

using Wishes = std::array<ModuleWish, MODULE_PLACES>;

void changeEach(const std::function<void(ModuleWish&)>& make) {
    ModuleBoard::instance().change([&](Wishes& wishes) {
        for (ModuleWish& wish : wishes)
            make(wish);
    });
}

void changeOne(int module, const std::function<void(ModuleWish&)>& make) {
    if (module >= 1 && module <= MODULE_PLACES)
        ModuleBoard::instance().change([&](Wishes& wishes) { make(wishes[module - 1]); });
}

class AllModules : public ButtonModules {
public:
    int count() override { return modmgr_count_modules(); }

    void show(int key, const ModuleKey& look) override {
        changeOne((key - 1) / MODULE_KEYS + 1, [&](ModuleWish& wish) {
            ModuleKey& shown = wish.keys[(key - 1) % MODULE_KEYS];
            if (shown.label != look.label)
                wish.labelsChanged = std::chrono::steady_clock::now();
            shown = look;
        });
    }

    void renewLamps() override {
        changeEach([](ModuleWish& wish) { ++wish.lampClearings; });
    }

    void switchLight(bool on) override {
        changeEach([on](ModuleWish& wish) { wish.isDark = !on; });
    }
};

}  // namespace

int modmgr_count_modules() {
    return ModuleBoard::instance().count();
}

std::string modmgr_module_name(int module) {
    const auto facts = ModuleBoard::instance().facts(module - 1);
    return facts ? facts->name : "NA";
}

std::string modmgr_version_text(int module) {
    const auto facts = ModuleBoard::instance().facts(module - 1);
    return facts ? facts->version : "";
}

void modmgr_set_module_brightness(int level, int module) {
    changeOne(module, [level](ModuleWish& wish) { wish.brightness = level; });
}

void modmgr_set_contrast(int level, int module) {
    changeOne(module, [level](ModuleWish& wish) { wish.contrast = level; });
}

void modmgr_set_relabel_mode(bool on) {
    changeEach([on](ModuleWish& wish) { wish.relabelling = on; });
}

void modmgr_send_to_all() {
    changeEach([](ModuleWish& wish) { wish.testsDisplay = true; });
}

void modmgr_send_display_on() {
    changeEach([](ModuleWish& wish) { wish.testsDisplay = false; });
}

void modmgr_send_cmd17(int module) {
    changeOne(module, [](ModuleWish& wish) { ++wish.lampTests; });
}

void modmgr_send_text16(int half, LampRate rate, int module) {
    changeOne(module, [=](ModuleWish& wish) {
        wish.testedLamps.at(half) = rate == LampRate::off ? std::nullopt : std::optional(rate);
    });
}

void answerModuleQuestions() {
    static AllModules modules;
    buttonModules.answerWith(&modules);
}
