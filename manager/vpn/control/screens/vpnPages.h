// The pages that a failed tunnel shows: what is wrong, and what the user can do.
#pragma once

#include "manager/vpn/log/lastError.h"
#include "platform/tasks/deadline.h"

enum class VpnPage { failure, details, asleep, woken, wrongUser };

// Returns when another try is wanted: by the user, or after a while where time may cure the failure, which then is none
// of the last errors any more. False when the task is asked to end.
bool showVpnPages(VpnPage first);
bool vpnGetLastError();  // the same for the last failure
