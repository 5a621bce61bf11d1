// Sends the log server a line about the tunnel every twenty minutes: its user, its gateway, its traffic, and how long
// the phone has been running.
#pragma once

#include <chrono>

#include "platform/tasks/deadline.h"

class VpnSummary {
public:
    void sendIfDue(int failovers);  // call it every minute. `failovers`: how often the tunnel had to be built again

private:
    Deadline m_due = Deadline::in({});
};
