// The button modules beside the phone, as other parts of the phone use them. No call waits for a module: it shows a
// change soon after.
#pragma once

#include <string>

#include "core/keys/lampRate.h"
#include "platform/questions/question.h"

// What one key of a module shows.
struct ModuleKey {
    std::u16string label;
    // A module has either one lamp for each key, or two.
    LampRate lamp = LampRate::off;
    LampRate statusLamp = LampRate::off, selectLamp = LampRate::off;
    int icon = 0;  // an icon id; below 0: none
    bool flashes = false;
    bool operator==(const ModuleKey&) const = default;
};

struct ButtonModules {
    virtual ~ButtonModules() = default;

    virtual int count() { return 0; }                    // of the modules
    virtual void show(int /*key*/, const ModuleKey&) {}  // `key` counts the keys of all modules together, from 1
    virtual void forgetLamps() {}                        // switches all lamps off, since the user has logged off
    virtual void switchLight(bool /*on*/) {}             // the light of the displays
};
inline Question<ButtonModules> buttonModules{"modmgr"};
