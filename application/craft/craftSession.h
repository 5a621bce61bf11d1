// The changes in the craft menu that need a restart. Only for "tCraft".
#pragma once

#include "application/options/network/networkAddresses.h"

struct CraftSession {
    TypedAddresses typed;
    bool restartIsDue = false;  // the phone restarts when the menu is closed
};
inline CraftSession craftSession;
