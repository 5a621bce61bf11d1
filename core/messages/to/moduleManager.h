// Messages to "tModMgrLayer2", which serves the button modules. Modules count from 1.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr MessageKind<> MODULES_TO_UPDATE{1001};  // somebody wants them to show something else

// From the power manager.
inline constexpr MessageKind<> POWER_IS_MANAGED{1002};  // it runs: modules may come
inline constexpr MessageKind<int> MODULE_GETS_POWER{1003};
inline constexpr MessageKind<bool> POWER_IS_SHORT{1004};  // then it wants to hear soon of a module that is pulled
