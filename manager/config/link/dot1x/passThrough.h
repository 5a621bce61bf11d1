// 802.1X pass-through for the computer at the phone's PC port: the computer authenticates itself, and the phone
// forwards its frames.
#pragma once

#include "platform/network/linkSocket.h"

// The values of the setting DOT1X. With DOT1X_PASS_THROUGH_WITH_LOGOFF the phone also logs off a computer that has been
// unplugged.
enum Dot1xMode { DOT1X_PASS_THROUGH = 0, DOT1X_PASS_THROUGH_WITH_LOGOFF = 1, DOT1X_NO_PASS_THROUGH = 2 };
int getDot1xMode();

// These configure the phone's own switch. `mode` is the value of a setting.
void ApplyCurrentDot1xMode(int mode);  // DOT1X: whether the switch forwards the computer's EAPOL frames
// DOT1XSTAT: which EAPOL frames the phone itself receives: only unicast frames (0 or 1), or also multicast frames (2).
void ApplyCurrentDot1xStatMode(int mode);

// The computer that is or was last plugged in.
void SetDot1xAttachedMacAddr(const MacAddress& computer);
MacAddress getDot1xAttachedMacAddr();  // all zeros if there is none
void clearDot1xAttachedMacAddr();

// Sends an EAPOL-Logoff for a computer that has been unplugged, which the network cannot detect itself. Returns false
// if the frame cannot be sent.
bool sendProxyLogoff(const MacAddress& computer);
