// Opens the craft menu, the technician's menu, during startup: "*" on the boot screen, then a code.
#pragma once

#include <atomic>

// True while the user is entering the code or is in the menu that it opens. Remains false if HiddenSequence opens the
// menu after startup. While it is true, startup waits, and nothing else uses the boot screen. When the user cancels the
// code, the boot screen always returns to the texts and keys of startup.
inline std::atomic<bool> craftActiveFlag{false};

// Makes the boot screen react to "*" only. Do not call while craftActiveFlag is true.
void bootScreenSetStarHandler();

// The key handlers of the boot screen (CStatusAppScreen::KeyHandler). bootStarKeyHandler(KEY_CLASS_DIAL_PAD, KEY_Star)
// asks for the code immediately.
void bootStarKeyHandler(int keyClass, int id);   // asks for the code if the key is "*"
void bootCraftKeyHandler(int keyClass, int id);  // handles the keys of the code; the user can retry a wrong code

// Waits while the user is entering the code, which is cancelled after `timeoutSeconds` without a key. Returns
// immediately if nobody is entering it. Does not return if the menu opens, since leaving the menu restarts the phone.
void waitForCraftEntry(int timeoutSeconds = 60);
