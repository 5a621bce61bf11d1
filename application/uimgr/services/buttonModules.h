// The button modules beside the phone, as other parts of the phone use them: buttonModules->count(). No call waits for
// a module: it shows a change soon after.
#pragma once

#include <string>

#include "core/keys/lampRate.h"
#include "platform/delegates/delegate.h"

// What one key of a module shows.
struct ModuleKey {
    std::u16string label;
    // Set all three: modules with one lamp for each key show `lamp`, those with two show the other two values.
    LampRate lamp = LampRate::off;
    LampRate statusLamp = LampRate::off, selectLamp = LampRate::off;
    int icon = 0;          // an icon id; 0 or less: none
    bool flashes = false;  // the icon flashes
    bool operator==(const ModuleKey&) const = default;
};

struct ButtonModules {
    virtual ~ButtonModules() = default;

    virtual int count() { return 0; }                    // how many modules there are
    virtual void show(int /*key*/, const ModuleKey&) {}  // `key` counts the keys of all modules together, from 1
    virtual void renewLamps() {}              // all lamps go off, and then come on again as show() has last set them
    virtual void switchLight(bool /*on*/) {}  // switches the light of all displays on or off
};
inline Delegate<ButtonModules> buttonModules{"modmgr"};
