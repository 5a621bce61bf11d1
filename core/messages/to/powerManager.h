// Messages to "tPowerManager" from what hangs on the phone and needs power. Modules count from 1.
#pragma once

#include "core/messages/messageKind.h"

struct PowerWanted {
    int module = 0;
    int deviceId = 0;  // of its kind
    int maximum = 0;   // in units of 10 mW; 0: it does not say
};
inline constexpr MessageKind<PowerWanted> MODULE_WANTS_POWER{1001};
inline constexpr MessageKind<int> MODULE_GONE{1002};
