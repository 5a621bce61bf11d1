// The interface to the button modules that are attached to the phone, for example buttonModules->count(). No call
// blocks: the modules show a change shortly afterwards.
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
    int icon = 0;          // an icon id, or 0 or less for none
    bool flashes = false;  // the icon flashes
    bool operator==(const ModuleKey&) const = default;
};

struct ButtonModules {
    virtual ~ButtonModules() = default;

    virtual int count() { return 0; }                    // returns the number of modules
    virtual void show(int /*key*/, const ModuleKey&) {}  // `key` counts the keys of all modules, from 1
    virtual void renewLamps() {}                         // switches all lamps off, and then as show() has last set them
    virtual void switchLight(bool /*on*/) {}             // switches the backlight of all displays on or off
};
inline Delegate<ButtonModules> buttonModules{"modmgr"};
