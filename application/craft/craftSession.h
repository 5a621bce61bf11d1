// What a technician has changed in the craft menu since the phone started. Only "tCraft" uses this.
#pragma once

#include "application/options/network/networkAddresses.h"

struct CraftSession {
    TypedAddresses typed;       // the phone uses these addresses only after a restart
    bool restartIsDue = false;  // a change needs a restart, which comes after the menu is closed
};
inline CraftSession craftSession;
