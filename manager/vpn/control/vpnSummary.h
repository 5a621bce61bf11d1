// Tells the log server now and then that the tunnel is up, and how it fares.
#pragma once

#include <chrono>

#include "platform/tasks/deadline.h"

class VpnSummary {
public:
    void sendIfDue(int failovers);  // asked every minute while the tunnel is up

private:
    Deadline m_due = Deadline::in({});
};
