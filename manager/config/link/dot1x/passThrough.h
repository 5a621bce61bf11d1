// 802.1X for the computer at the phone's PC port. The computer logs in by itself; the phone passes its frames on.
#pragma once

#include "platform/network/linkSocket.h"

// The values of the setting DOT1X. WITH_LOGOFF: the phone also logs an unplugged computer off.
enum Dot1xMode { DOT1X_PASS_THROUGH = 0, DOT1X_PASS_THROUGH_WITH_LOGOFF = 1, DOT1X_NO_PASS_THROUGH = 2 };
int getDot1xMode();

// These set the phone's own switch up. `mode` is the value of a setting.
void ApplyCurrentDot1xMode(int mode);  // DOT1X: whether the switch passes the computer's log-in on
// DOT1XSTAT: which frames of 802.1X the phone itself gets. 0 or 1: only those to its own address. 2: also those to the
// group address.
void ApplyCurrentDot1xStatMode(int mode);

// The computer that is or was last plugged in.
void SetDot1xAttachedMacAddr(const MacAddress& computer);
MacAddress getDot1xAttachedMacAddr();  // all zero: none
void clearDot1xAttachedMacAddr();

// Logs an unplugged computer off: the network cannot notice by itself that it is gone. False: the frame cannot be sent.
bool sendProxyLogoff(const MacAddress& computer);
