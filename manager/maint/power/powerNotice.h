// What the phone says about its power, and that it is locked: one modal screen, which answers its keys to the power
// manager.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messageKind.h"

enum class PowerWarning {
    none,
    removeDevices,  // no supply is strong enough
    addSupply,
    changeSwitch,  // the supply gives more than the switch on the back lets the phone take
    restart,       // the same on boards without a switch
};

struct PowerNotice {
    enum Page {
        warning,
        help,
        unplugFirst,  // before the switch is moved
    };

    PowerWarning about = PowerWarning::none;
    bool isStillShort = false;  // although the user has removed a device
    bool blamesUsbDevice = false;
    Page page = warning;
    bool saysUsbFault = false;
    bool saysLocked = false;  // in front of all that

    bool isShown() const { return saysLocked || saysUsbFault || about != PowerWarning::none; }
    bool operator==(const PowerNotice&) const = default;
};

// The keys below it, to "tPowerManager".
inline constexpr MessageKind<> POWER_HELP_WANTED{1003};
inline constexpr MessageKind<> POWER_NOTICE_LEFT{1004};

StatusScreenPointer makePowerScreen();
void describe(const PowerNotice& notice, CStatusAppScreen& screen);
