// Sends the log server a line about the tunnel every twenty minutes: its user, gateway and traffic, and the phone's
// uptime.
#pragma once

#include <chrono>

#include "platform/tasks/deadline.h"

class VpnSummary {
public:
    // Call every minute while the tunnel works. `failovers` is how often it had to be rebuilt since the phone's start.
    void sendIfDue(int failovers);

private:
    Deadline m_due = Deadline::in({});
};
