// The way into the craft menu while the phone starts: "*" on the boot screen, then a code.
#pragma once

#include <atomic>

// Set from "*" on until the user gives up. Meanwhile the boot screen belongs to whoever types, and start-up waits; once
// the menu is open it stays set, since the menu restarts the phone when it is left.
inline std::atomic<bool> craftActiveFlag{false};

void bootScreenSetStarHandler();  // from now on "*" is listened to
