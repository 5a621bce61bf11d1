// Starts "vpnd", and connects to it. This program passes every packet of the network interface to the phone
// (vpndProtocol.h).
#pragma once

#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"

// Starts "vpnd", which is terminated with the returned object. If the phone does not own the network (host.h), this
// function and removeVpnHook do nothing.
ChildProgram launchVpnDaemon();
void removeVpnHook();           // removes the rules of a killed "vpnd", which block all packets
Descriptor connectVpnDaemon();  // returns an empty descriptor if "vpnd" is not listening
