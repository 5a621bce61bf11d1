// The notice of the power manager: that the power does not suffice, that the USB port has been switched off, or that
// the phone is locked (stationLock.h). Its soft keys send messages to the power manager.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messageKind.h"

enum class PowerWarning {
    none,
    removeDevices,  // even the strongest power source would not suffice
    addSupply,      // a power adapter would suffice
    changeSwitch,   // the network cable gives enough, once the user moves the switch on the phone's back
    powerCycle,     // the network cable gives enough once the user has unplugged it and plugged it in again
};

struct PowerNotice {
    enum Page {
        warning,
        help,
        unplugFirst,  // the user moves the switch, as `changeSwitch` asks, but while the phone has power
    };

    PowerWarning about = PowerWarning::none;
    bool isStillShort = false;     // the user has removed a device, but the power still does not suffice
    bool blamesUsbDevice = false;  // the warning names the USB device, which gets no power
    Page page = warning;
    // These are shown before the warning, and saysLocked before saysUsbFault.
    bool saysUsbFault = false;  // the USB device has drawn too much current: its port is off until the user closes this
    bool saysLocked = false;    // the locked phone has refused a key

    bool isShown() const { return saysLocked || saysUsbFault || about != PowerWarning::none; }
    bool operator==(const PowerNotice&) const = default;
};

// The keys of the notice send these to "tPowerManager".
inline constexpr MessageKind<> POWER_HELP_WANTED{1003};  // "Help": shows the page `help`
// "Back", "Exit" and the phone's key "Phone": closes the notice about the lock or the USB fault, or goes back to the
// page `warning`. A warning stays until the power suffices.
inline constexpr MessageKind<> POWER_NOTICE_LEFT{1004};

StatusScreenPointer makePowerScreen();                               // without any text
void describe(const PowerNotice& notice, CStatusAppScreen& screen);  // writes the texts of the notice into the screen
