// Marks what a socket sends, so that the network prefers voice and signalling.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<bool()> framesAreTagged{"framesAreTagged"};  // the phone uses VLAN tags (802.1Q)

// Both return 0, or -1 if a step has failed. `typeOfService` is the whole byte: the DSCP times four.

// Sets the type-of-service byte of all packets. On a VLAN it also sets the priority of their frames (802.1p, 0 to 7).
int setSocketQoS(int socket, int priority, int typeOfService);
int setTypeOfService(int socket, int typeOfService);  // sets this byte alone
