// Opens the craft menu, the technician's menu, while the phone starts: "*" on the boot screen, then a code.
#pragma once

#include <atomic>

// True from "*" until the code is cancelled, and so in the menu that the code opens; not in a menu opened later by
// HiddenSequence. Meanwhile the start waits, and nothing else uses the boot screen. Once the code is cancelled, the
// boot screen has the texts and keys of the start, whatever it showed before.
inline std::atomic<bool> craftActiveFlag{false};

void bootScreenSetStarHandler();  // from now on the boot screen reacts only to "*". Not while craftActiveFlag is true

// The key handlers of the boot screen (CStatusAppScreen::KeyHandler). bootStarKeyHandler(KEY_CLASS_DIAL_PAD, KEY_Star)
// asks for the code at once.
void bootStarKeyHandler(int keyClass, int id);   // asks for the code when the key is "*"
void bootCraftKeyHandler(int keyClass, int id);  // takes the keys of the code. A wrong code can be typed again

// Waits while somebody types the code, and cancels the code after so many seconds without a key. Returns at once when
// nobody types it. Once the menu is open, it does not return, since the menu restarts the phone.
void waitForCraftEntry(int timeoutSeconds = 60);
