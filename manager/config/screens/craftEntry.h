// Opens the craft menu, the technician's menu, while the phone starts: "*" on the boot screen, then a code.
#pragma once

#include <atomic>

// True while somebody types the code or is in the menu: the start then waits, and nothing else uses the boot screen. It
// becomes false when they cancel the code, or type nothing for a minute. It stays true once the menu is open, since the
// menu restarts the phone at its end.
inline std::atomic<bool> craftActiveFlag{false};

void bootScreenSetStarHandler();  // from now on the boot screen reacts to "*"

// The key handlers of the boot screen (CStatusAppScreen::KeyHandler): the first one waits for "*", the second one reads
// the code.
void bootStarKeyHandler(int keyClass, int id);
void bootCraftKeyHandler(int keyClass, int id);

// Returns when nobody types a code; cancels the code after so many seconds without a key. Once the menu is open, it
// does not return, since the menu restarts the phone.
void waitForCraftEntry(int patienceSeconds = 60);
