// Sends the log server a line about the tunnel every twenty minutes: its user, its gateway, its traffic, and how long
// the phone has been running.
#pragma once

#include <chrono>

#include "platform/tasks/deadline.h"

class VpnSummary {
public:
    // Call it every minute while the tunnel works. `failovers`: how often it had to be built again since the start.
    void sendIfDue(int failovers);

private:
    Deadline m_due = Deadline::in({});
};
