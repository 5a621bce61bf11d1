// The phone's side of the SLA monitoring agent, a program that may capture its packets and work its keys: the agent's
// configuration, and the sign on the top line while it, or tcpdump, does either.
#pragma once

#include "core/messages/to/topLine.h"

class CPrivacyMonitor {
public:
    static void apply();  // at the start: what the agent may do; then its file, and the task "tWatchPrivacyApp"
    static CallCapture look(const CallCapture& before);
};

void writeVigiloDatToXML();  // after a change of the settings in it
