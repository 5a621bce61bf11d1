// The serial line of the button modules, and the two wires that say who may speak on it.
//
// The phone speaks while the grant is high (1). A module that has something to say pulls the request low (0), gets the
// grant low in answer, sends one frame and lets go of the request.
#pragma once

#include "platform/files/descriptor.h"

// "/dev/ttyS2", ready for frames. On a desk it is a link to a pseudo-terminal. None when there is no such line.
Descriptor openModuleLine();

void BM_SetGrant(int level);
int BM_GetRequest();
int BM_RequestDescriptor();  // readable when the request has changed since BM_GetRequest looked

// --- The far end, which the modules of a desk have ---
int moduleSideOfLine();  // -1 while the phone has no line
int grantDescriptor();   // readable when the grant has changed since takeGrant()
int takeGrant();         // its level
void setModuleRequest(int level);
