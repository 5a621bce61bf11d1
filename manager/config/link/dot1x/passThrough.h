// 802.1X for the computer at the phone's PC port. The computer logs in by itself; the phone passes its frames on.
#pragma once

#include "platform/network/linkSocket.h"

// The values of the setting DOT1X. WITH_LOGOFF: the phone also logs an unplugged computer off.
enum Dot1xMode { DOT1X_PASS_THROUGH = 0, DOT1X_PASS_THROUGH_WITH_LOGOFF = 1, DOT1X_NO_PASS_THROUGH = 2 };
int getDot1xMode();

// These apply the value of a setting to the phone's own switch.
void ApplyCurrentDot1xMode(int mode);  // of DOT1X: whether the switch passes the computer's log-in on
// Of DOT1XSTAT, for the phone's own log-in. With 2, the phone also gets the frames of 802.1X to the group address; with
// 0 or 1, only those to its own address.
void ApplyCurrentDot1xStatMode(int mode);

// The computer that is or was last plugged in.
void SetDot1xAttachedMacAddr(const MacAddress& computer);
MacAddress getDot1xAttachedMacAddr();  // all zero: none
void clearDot1xAttachedMacAddr();

// Logs an unplugged computer off: the network cannot notice by itself that it is gone. False: the frame cannot be sent.
bool sendProxyLogoff(const MacAddress& computer);
