// The power manager's screen for three notices: the power does not suffice, the USB port has been switched off, or the
// phone is locked (stationLock.h). Its soft keys send messages to the power manager.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messageKind.h"

enum class PowerWarning {
    none,
    removeDevices,  // even the strongest power source would not suffice
    addSupply,      // a power adapter would suffice
    changeSwitch,   // PoE would suffice if the user moved the switch on the phone's back
    powerCycle,     // PoE would suffice after the user has unplugged and replugged the network cable
};

struct PowerNotice {
    enum Page {
        warning,
        help,
        unplugFirst,  // the user has moved the switch, as `changeSwitch` asks, without unplugging the phone first
    };

    PowerWarning powerWarning = PowerWarning::none;
    bool isStillShort = false;      // the user has removed a device, but the power still does not suffice
    bool isAboutUsbDevice = false;  // the warning is about the USB device, which gets no power
    Page page = warning;
    // Two other notices, which replace the warning while they are true. If both are, only the lock is shown.
    bool showsUsbFault = false;     // the USB device has drawn too much current; its port is off until this is closed
    bool showsPhoneLocked = false;  // the locked phone has ignored a key

    bool isShown() const { return showsPhoneLocked || showsUsbFault || powerWarning != PowerWarning::none; }
    bool operator==(const PowerNotice&) const = default;
};

// Sent by the keys of the notice, to "tPowerManager".
inline constexpr MessageKind<> POWER_HELP_REQUESTED{1003};  // "Help": shows the page `help`
// "Back", "Exit" and the phone's key "Phone": closes the notice about the lock or the USB fault, or returns to the page
// `warning`, which stays until the power suffices.
inline constexpr MessageKind<> POWER_NOTICE_CLOSED{1004};

StatusScreenPointer makePowerScreen();                               // creates a screen without texts
void describe(const PowerNotice& notice, CStatusAppScreen& screen);  // sets the texts of the notice on the screen
