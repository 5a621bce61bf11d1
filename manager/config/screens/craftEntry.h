// The way into the craft menu while the phone starts: "*" on the boot screen, then a code.
#pragma once

#include <atomic>

// Set from "*" on until the user gives up. Meanwhile the boot screen belongs to whoever types, and start-up waits; once
// the menu is open it stays set, since the menu restarts the phone when it is left.
inline std::atomic<bool> craftActiveFlag{false};

void bootScreenSetStarHandler();  // from now on "*" is listened to

// Key handlers of the boot screen: the one that waits for "*", and the one that takes the code after it.
void bootStarKeyHandler(int keyClass, int id);
void bootCraftKeyHandler(int keyClass, int id);

// For boot: returns once nobody types a code. Who has pressed no key for so long has given up.
void waitForCraftEntry(int patienceSeconds = 60);
