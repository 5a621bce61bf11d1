// What the phone application, the idle timer and registration want of the button modules beside the phone. Nobody waits
// for a module: it shows a change soon after.
#pragma once

#include <string>

#include "core/keys/lampRate.h"
#include "platform/questions/question.h"

// What one key of a module shows.
struct ModuleKey {
    std::u16string label;
    LampRate lamp = LampRate::off;                                    // on modules with one lamp a key
    LampRate statusLamp = LampRate::off, selectLamp = LampRate::off;  // on those with two
    int icon = 0;                                                     // below 0: none
    bool flashes = false;
    bool operator==(const ModuleKey&) const = default;
};

struct ButtonModules {
    virtual ~ButtonModules() = default;

    virtual int count() { return 0; }
    virtual void show(int /*key*/, const ModuleKey&) {}  // the keys of all modules count from 1
    virtual void forgetLamps() {}                        // of a user who has logged off
    virtual void switchLight(bool /*on*/) {}
};
inline Question<ButtonModules> buttonModules{"modmgr"};
