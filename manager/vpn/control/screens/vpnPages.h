// The pages that the user sees when there is no tunnel: what is wrong, and what the soft keys can do about it.
#pragma once

#include "manager/vpn/log/lastError.h"
#include "platform/tasks/deadline.h"

enum class VpnPage {
    failure,    // the tunnel could not be built
    details,    // the last error
    asleep,     // the user has ended the tunnel, or given it up; the display is dark until a key is pressed
    woken,      // after that key
    wrongUser,  // the gateway has refused name or password
};

// Shows this page and those that the user chooses there. True: try to build the tunnel again. Either the user has
// chosen that, or nobody has pressed a key for a while. Only in the second case it calls vpn_clear_last_errors().
// False: the calling task is to end.
bool showVpnPages(VpnPage first);
bool vpnGetLastError();  // calls showVpnPages with `wrongUser` if that is the last error, or else with `failure`
