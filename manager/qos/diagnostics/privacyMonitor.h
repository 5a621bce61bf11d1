// The SLA monitoring agent is a program that can capture the phone's packets and press its keys remotely. This file
// writes the agent's configuration. It also shows the user an icon on the top line while the agent or tcpdump captures
// packets, or while the agent controls the phone. During a capture, the recording tone is played in calls.
#pragma once

#include "core/messages/to/topLine.h"

class CPrivacyMonitor {
public:
    // A boot step: sets the permissions of the agent, and writes its configuration. If the agent or SSH is allowed,
    // also starts the task "tWatchPrivacyApp", which calls currentState() every three seconds and shows the result.
    static void apply();
    // Returns the current state. `previous` is the result of the previous call, or {} for the first one.
    static CallCapture currentState(const CallCapture& previous);
};

void writeVigiloDatToXML();  // writes the agent's configuration; call after changing a setting in it
