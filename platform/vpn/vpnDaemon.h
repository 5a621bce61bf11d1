// The packet hook of the VPN: a program beside the phone's, which hands it every packet of its interface.
#pragma once

#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"

// On somebody's desk, whose packets are none of the phone's business, nothing runs.
ChildProgram launchVpnDaemon();
void removeVpnHook();           // what one that was killed has left: without it no packet would pass
Descriptor connectVpnDaemon();  // empty with errno while it does not listen
