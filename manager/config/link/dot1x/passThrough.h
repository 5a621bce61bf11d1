// 802.1X for the computer at the phone's PC port, which logs in by itself through the phone.
#pragma once

#include "platform/network/linkSocket.h"

// As the setting DOT1X counts them.
enum Dot1xMode { DOT1X_PASS_THROUGH = 0, DOT1X_PASS_THROUGH_WITH_LOGOFF = 1, DOT1X_NO_PASS_THROUGH = 2 };
int getDot1xMode();

// Tell the phone's switch a new value of DOT1X, and of DOT1XSTAT.
void ApplyCurrentDot1xMode(int mode);
void ApplyCurrentDot1xStatMode(int mode);

void SetDot1xAttachedMacAddr(const MacAddress& computer);
MacAddress getDot1xAttachedMacAddr();  // all zero: none
void clearDot1xAttachedMacAddr();

// Logs the computer off, which the network does not see leave.
bool sendProxyLogoff(const MacAddress& computer);
