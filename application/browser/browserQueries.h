// What other parts of the phone ask of the browser. Any task may call.
#pragma once

#include <atomic>

// The page in front gets the dial keys even while the phone is off hook.
inline std::atomic<bool> pageTakesDialKeysOffHook{false};

// True: the browser has come to the front for a page that a server has pushed, and the user has not opened another page
// since. It stays true while a call or a notice covers the browser.
inline std::atomic<bool> pushedPageIsShown{false};

bool authScrnIsActive();  // true: the user is asked for the login of a web server, proxy or backup server
// Forgets all logins for web servers and proxies, also the one in the settings, and the backup server's login in the
// settings. Call it when the phone gets another user. A screen that asks for a login stays open.
void wb_cancel_and_clear_credentials();

// Binds the delegate isPushedPageShown (audioDelegates.h). Call it once, at the start.
void bindBrowserDelegates();
