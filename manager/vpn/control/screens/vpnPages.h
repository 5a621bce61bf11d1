// The pages that a failed tunnel shows: what is wrong, and what the user can do.
#pragma once

#include "manager/vpn/log/lastError.h"
#include "platform/tasks/deadline.h"

enum class VpnPage { failure, details, asleep, woken, wrongUser };

// Returns when another try is wanted: by the user, or after a while where time may cure the failure. False when nobody
// has wanted one by the deadline, and when the task is asked to end.
bool showVpnPages(VpnPage first, const Deadline& deadline = WAIT_FOREVER);
bool vpnGetLastError();  // the same for the last failure
