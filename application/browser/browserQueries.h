// The browser's interface for other parts of the phone. Thread-safe.
#pragma once

#include <atomic>

// The page on the display gets the dial keys even while the phone is off hook.
inline std::atomic<bool> pageAcceptsDialKeysOffHook{false};

// The browser has got the focus for a pushed page, and the user has not opened another page since. Stays true while a
// call or a notice covers the browser.
inline std::atomic<bool> pushedPageIsShown{false};

// Returns true while the user is prompted for a login to a web server, proxy or backup server.
bool authScrnIsActive();
// Deletes all logins to web servers and proxies, including the one in the settings, and the backup server's login in
// the settings. Call when the phone gets another user. A login prompt stays open.
void wb_cancel_and_clear_credentials();

// Binds the delegate isPushedPageShown (audioDelegates.h). Call once, at startup.
void bindBrowserDelegates();
