// The serial line to the button modules, and the two wires "request" and "grant" that decide who may send on it.
//
// The phone may send while "grant" is high (1). A module that wants to send pulls "request" low (0), and the phone then
// pulls "grant" low. The module sends one frame and releases "request", and finally the phone releases "grant".
#pragma once

#include "platform/files/descriptor.h"

// Opens "/dev/ttyS2". If the phone runs on a PC, that is a link to a pseudo-terminal, below the phone's root directory
// (phonePath.h). Returns an empty descriptor on failure.
Descriptor openModulePort();

void BM_SetGrant(int level);
int BM_GetRequest();         // the level of "request"
int BM_RequestDescriptor();  // readable if "request" has changed since the last BM_GetRequest

// --- The modules' end of the line, for simulated modules ---
int modulePtyMaster();  // the master side of the pseudo-terminal; -1 until the phone has opened the line
int grantDescriptor();  // readable if "grant" has changed since the last takeGrant
int takeGrant();        // the level of "grant"
void setModuleRequest(int level);
