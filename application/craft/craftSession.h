// The changes in the craft menu that wait for a restart. Only "tCraft" uses this.
#pragma once

#include "application/options/network/networkAddresses.h"

struct CraftSession {
    TypedAddresses typed;
    bool restartIsDue = false;  // the restart comes after the menu is closed
};
inline CraftSession craftSession;
