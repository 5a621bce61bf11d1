// The values that the debug procedure shows and changes. Most of them open a way into the phone, or have it report
// more.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"

struct DebugValue {
    MenuLabel label;
    int (*read)();                        // returns the present value
    std::u16string (*textOf)(int value);  // returns how the procedure shows the value
    int (*next)(int value);               // the value that "Change" chooses after this one
    void (*store)(int value);             // sets the value. If it counts only after a restart, notes that one is due
    bool (*mayChange)() = nullptr;        // null: it may always be changed
};

extern const DebugValue SERIAL_PORT;         // for button modules, for a console, or off
extern const DebugValue LOG_TO_FILE;         // whether the log is also written to a file
extern const DebugValue PORT_MIRRORING;      // whether the PC port gets a copy of the phone's network traffic
extern const DebugValue SSH;                 // lets technicians log in. SSH_ON_DEMAND (sshdManager.h) says for how long
extern const DebugValue SIGNALING_OVER_TLS;  // whether the phone may offer the call server TLS for its signaling
// The SLA monitoring agent is a program for the maker's support.
extern const DebugValue SERVICE_CONTROL;  // whether the agent may press the phone's keys from afar
extern const DebugValue SERVICE_RECORD;   // whether the agent may capture the phone's packets
