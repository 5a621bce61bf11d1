// The SLA monitoring agent is a program that may capture the phone's packets and press its keys from afar. This file
// writes the agent's configuration. It also warns the user by a sign on the top line while the agent or tcpdump
// captures packets, or while the agent controls the phone. During a capture, calls have the tone for recorded calls.
#pragma once

#include "core/messages/to/topLine.h"

class CPrivacyMonitor {
public:
    // A step of the phone's start: decides what the agent may do, and writes its configuration. If the agent or SSH is
    // allowed, it also starts the task "tWatchPrivacyApp", which calls look() every three seconds and shows the result.
    static void apply();
    static CallCapture look(const CallCapture& before);  // what is going on now. `before`: its last answer, at first {}
};

void writeVigiloDatToXML();  // writes the agent's configuration; call it after a change of a setting in it
