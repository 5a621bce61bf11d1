// Marking what a socket sends, so that the network prefers voice and signalling.
#pragma once

#include "platform/questions/question.h"

inline Question<bool()> framesAreTagged{"framesAreTagged"};  // whether 802.1Q tagging is on

// The type-of-service byte of the packets and, on a VLAN interface, the 802.1p priority of their frames. 0, or -1 when
// a step failed.
int setSocketQoS(int socket, int priority, int typeOfService);

// The byte alone, by the socket's family.
int setTypeOfService(int socket, int typeOfService);
