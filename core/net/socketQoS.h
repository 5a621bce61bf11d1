// Sets the priority of the packets that a socket sends, so that the network can prefer audio and signalling.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<bool()> framesAreTagged{"framesAreTagged"};  // returns whether the phone uses VLAN tags (802.1Q)

// Both return 0 on success and -1 on failure. `typeOfService` is the full byte: the DSCP times four.

// Sets the type-of-service byte and, on a VLAN, also the 802.1p priority (0 to 7).
int setSocketQoS(int socket, int priority, int typeOfService);
int setTypeOfService(int socket, int typeOfService);
