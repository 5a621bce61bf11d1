// The serial line to the button modules, and the two wires "request" and "grant" that decide who may send on it.
//
// The phone may send while the grant is high (1). A module that wants to send pulls the request low (0). The phone
// answers by pulling the grant low. The module then sends one frame, and lets the request go high. At last the phone
// lets the grant go high again.
#pragma once

#include "platform/files/descriptor.h"

// Opens "/dev/ttyS2"; on a PC this is a link to a pseudo-terminal. Empty when it cannot be opened.
Descriptor openModulePort();

void BM_SetGrant(int level);
int BM_GetRequest();         // the level of the request
int BM_RequestDescriptor();  // readable when the request has changed since the last BM_GetRequest

// --- The modules' end of the line, for those of a PC ---
int moduleSideOfLine();  // the line's descriptor; -1 while the phone has not opened it
int grantDescriptor();   // readable when the grant has changed since the last takeGrant
int takeGrant();         // the level of the grant
void setModuleRequest(int level);
