// Messages to "tModMgrLayer2", which controls the button modules. Modules are numbered from 1.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr MessageKind<> MODULES_TO_UPDATE{1001};  // what the modules must show has changed

// The power manager sends these.
inline constexpr MessageKind<> POWER_IS_MANAGED{1002};      // the power manager is ready, so modules may be started
inline constexpr MessageKind<int> MODULE_GETS_POWER{1003};  // this module may now show its keys
// The content is true if the power supply does not suffice for all devices. Until the next `false`, the task polls the
// modules more often, so that it soon detects when one is unplugged.
inline constexpr MessageKind<bool> POWER_IS_SHORT{1004};
