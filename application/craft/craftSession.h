// What a technician has changed at the phone since it started. Belongs to "tCraft".
#pragma once

#include "application/options/network/networkAddresses.h"

struct CraftSession {
    TypedAddresses typed;
    bool restartIsDue = false;  // something counts only from the next start on: who leaves the menu restarts the phone
};
inline CraftSession craftSession;
