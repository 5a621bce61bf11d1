// Sends the log server a line about the tunnel every twenty minutes: its user, gateway, age and traffic.
#pragma once

#include <chrono>

#include "platform/tasks/deadline.h"

class VpnSummary {
public:
    void sendIfDue(int failovers);  // call it every minute. `failovers`: how often the tunnel had to be built again

private:
    Deadline m_due = Deadline::in({});
};
