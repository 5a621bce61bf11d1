// Starts and reaches "vpnd", the program that hands the phone every packet of its network interface (vpndProtocol.h).
#pragma once

#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"

// Starts "vpnd", which ends with the returned object. Where the phone does not own the network (host.h), this function
// and removeVpnHook do nothing.
ChildProgram launchVpnDaemon();
void removeVpnHook();           // removes the rules of a killed "vpnd", which block all packets
Descriptor connectVpnDaemon();  // empty: "vpnd" does not run, or does not listen yet
