// The task "tLldp" exchanges LLDP frames with the network switch. It describes the phone to the switch, and stores what
// the switch says, for example the voice VLAN, in the settings.
#pragma once

#include <atomic>

#include "platform/delegates/delegate.h"

int tLldp();  // the body of the task: returns when the task is to stop, or at once if the phone cannot send such frames

// --- Single sign-on (manager/autologin/): the computer at the PC port learns SSO_TLV_VALUE by LLDP ---
// The agent calls this as it starts. It sets SSO_TLV_VALUE to zeros.
inline Delegate<void()> resetSignOnValue{"SetTlvValue"};
// Set when single sign-on starts. True: the agent also sends frames to the computer.
inline std::atomic<bool> lldpSpeaksToComputer{false};
