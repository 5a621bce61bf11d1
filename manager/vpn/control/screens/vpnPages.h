// The pages shown when there is no tunnel. They name the error, and have soft keys to retry, to sleep and so on.
#pragma once

#include "manager/vpn/log/lastError.h"
#include "platform/tasks/deadline.h"

enum class VpnPage {
    failure,    // the tunnel could not be built
    details,    // the last error
    asleep,     // the user has chosen "Sleep"; the display is dark until a key is pressed
    woken,      // a key has been pressed on the page `asleep`
    wrongUser,  // the user's name or password is missing or wrong
};

// Shows this page and those that the user opens from it. Returns true to build the tunnel again: the user has asked for
// that, or has pressed no key for a while, which also clears the last errors. After "Sleep", or if only the user can
// help, the page waits for a key indefinitely. Returns false if the calling task has been told to stop.
bool showVpnPages(VpnPage first);
// Calls showVpnPages with the page for the last error, `wrongUser` or `failure`. vpn_last_error() returns that error.
bool vpnGetLastError();
