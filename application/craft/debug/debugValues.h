// The values that the debug procedure shows and changes. Most of them enable remote access or more logging.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"

struct DebugValue {
    MenuLabel label;
    int (*read)();                        // returns the current value
    std::u16string (*textOf)(int value);  // returns the text for the value
    int (*next)(int value);               // returns the value that "Change" selects after this one
    void (*store)(int value);             // sets the value, and CraftSession::restartIsDue if it needs a restart
    bool (*mayChange)() = nullptr;        // nullptr if it may always be changed
};

extern const DebugValue SERIAL_PORT;     // for button modules, for a console, or off
extern const DebugValue LOG_TO_FILE;     // also writes the log to a file
extern const DebugValue PORT_MIRRORING;  // copies the phone's network traffic to the PC port
extern const DebugValue SSH;             // lets technicians log in for a limited time (SSH_ON_DEMAND, sshdManager.h)
extern const DebugValue SIGNALING_OVER_TLS;  // lets the phone offer TLS for signalling to the call server
// The SLA monitoring agent is a program for the manufacturer's support.
extern const DebugValue SERVICE_CONTROL;  // lets the agent press the phone's keys remotely
extern const DebugValue SERVICE_RECORD;   // lets the agent capture the phone's packets
