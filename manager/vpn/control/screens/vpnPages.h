// The pages that the user sees when there is no tunnel: what is wrong, and what the soft keys can do about it.
#pragma once

#include "manager/vpn/log/lastError.h"
#include "platform/tasks/deadline.h"

enum class VpnPage {
    failure,    // the tunnel could not be built
    details,    // the last error
    asleep,     // the user has ended the tunnel; the display is dark until a key is pressed
    woken,      // after that key
    wrongUser,  // the gateway has refused name or password
};

// Shows this page and those that the user chooses there. True: try to build the tunnel again. That is what the user has
// chosen, or a time is over after which the error may have gone; then the last errors are cleared. False: the calling
// task is to end.
bool showVpnPages(VpnPage first);
bool vpnGetLastError();  // the same, beginning with `wrongUser` if that is the last error, or else with `failure`
