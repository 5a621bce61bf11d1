// The pages that the user sees when there is no tunnel: what is wrong, and what the soft keys can do about it.
#pragma once

#include "manager/vpn/log/lastError.h"
#include "platform/tasks/deadline.h"

enum class VpnPage {
    failure,    // the tunnel could not be built
    details,    // the last error
    asleep,     // the user has ended the tunnel, or given it up; the display is dark until a key is pressed
    woken,      // a key has been pressed on the page `asleep`
    wrongUser,  // the user's name or password is missing or wrong
};

// Shows this page and those that the user chooses there. True: try to build the tunnel again. The user wants that, or
// has pressed no key for a while, which also clears the last errors. After "Sleep", or if only the user can help, the
// page waits for a key for ever. False: the calling task is to end.
bool showVpnPages(VpnPage first);
// Despite its name, does the same, beginning with the page for the last error: `wrongUser` or `failure`.
bool vpnGetLastError();
