#include "manager/module/modMgr.h"

#include "application/uimgr/services/buttonModules.h"
#include "manager/data/setting.h"
#include "manager/module/moduleBoard.h"

namespace {

using Contents = std::array<ModuleContent, MODULE_PLACES>;

void changeEach(const std::function<void(ModuleContent&)>& edit) {
    ModuleBoard::instance().change([&](Contents& contents) {
        for (ModuleContent& content : contents)
            edit(content);
    });
}

void changeOne(int module, const std::function<void(ModuleContent&)>& edit) {
    if (module >= 1 && module <= MODULE_PLACES)
        ModuleBoard::instance().change([&](Contents& contents) { edit(contents[module - 1]); });
}

class AllModules : public ButtonModules {
public:
    int count() override { return modmgr_count_modules(); }

    void show(int key, const ModuleKey& look) override {
        changeOne((key - 1) / MODULE_KEYS + 1, [&](ModuleContent& content) {
            ModuleKey& shown = content.keys[(key - 1) % MODULE_KEYS];
            if (shown.label != look.label)
                content.labelsChanged = std::chrono::steady_clock::now();
            shown = look;
        });
    }

    void renewLamps() override {
        changeEach([](ModuleContent& content) { ++content.lampClearings; });
    }

    void switchLight(bool on) override {
        changeEach([on](ModuleContent& content) { content.isDark = !on; });
    }
};

}  // namespace

int modmgr_count_modules() {
    return ModuleBoard::instance().count();
}

std::string modmgr_module_name(int module) {
    const auto info = ModuleBoard::instance().info(module - 1);
    return info ? info->name : "NA";
}

std::string modmgr_version_text(int module) {
    const auto info = ModuleBoard::instance().info(module - 1);
    return info ? info->version : "";
}

void modmgr_set_module_brightness(int level, int module) {
    changeOne(module, [level](ModuleContent& content) { content.brightness = level; });
}

void modmgr_set_contrast(int level, int module) {
    changeOne(module, [level](ModuleContent& content) { content.contrast = level; });
}

void modmgr_set_relabel_mode(bool on) {
    changeEach([on](ModuleContent& content) { content.relabelling = on; });
}

void modmgr_send_to_all() {
    changeEach([](ModuleContent& content) { content.testsDisplay = true; });
}

void modmgr_send_display_on() {
    changeEach([](ModuleContent& content) { content.testsDisplay = false; });
}

void modmgr_send_cmd17(int module) {
    changeOne(module, [](ModuleContent& content) { ++content.lampTests; });
}

void modmgr_send_text16(int half, LampRate rate, int module) {
    changeOne(module, [=](ModuleContent& content) {
        content.testedLamps.at(half) = rate == LampRate::off ? std::nullopt : std::optional(rate);
    });
}

void bindModuleDelegates() {
    static AllModules modules;
    buttonModules.bind(&modules);
}
