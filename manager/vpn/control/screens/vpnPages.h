// The pages that the user sees when there is no tunnel: what is wrong, and what the soft keys can do about it.
#pragma once

#include "manager/vpn/log/lastError.h"
#include "platform/tasks/deadline.h"

enum class VpnPage {
    failure,    // the tunnel could not be built
    details,    // the last error
    asleep,     // the user has ended the tunnel, or given it up; the display is dark until a key is pressed
    woken,      // after that key
    wrongUser,  // the user's name or password is missing or wrong
};

// Shows this page and those that the user chooses there. True: try to build the tunnel again, since the user wants that
// or has pressed no key for a while. Only the latter clears the last errors. False: the calling task is to end.
bool showVpnPages(VpnPage first);
bool vpnGetLastError();  // calls showVpnPages with `wrongUser` if that is the last error, or else with `failure`
