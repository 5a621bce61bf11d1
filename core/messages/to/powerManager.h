// Messages to "tPowerManager", which decides which devices get power. Modules are numbered from 1.
#pragma once

#include "core/messages/messageKind.h"

struct PowerWanted {
    int module = 0;
    int deviceId = 0;  // a ModuleKind (manager/module/moduleKind.h)
    int maximum = 0;   // in units of 10 mW; 0: unknown
};
// A module needs power, and gets it as soon as the supply suffices for all devices. If the supply is too weak, a notice
// tells the user what to do.
inline constexpr MessageKind<PowerWanted> MODULE_WANTS_POWER{1001};
inline constexpr MessageKind<int> MODULE_GONE{1002};  // the number of the module
