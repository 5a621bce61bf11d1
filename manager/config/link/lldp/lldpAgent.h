// The task "tLldp" exchanges LLDP frames with the network switch. It describes the phone to the switch, and stores what
// the switch announces, for example the voice VLAN, in the settings.
#pragma once

#include <atomic>

#include "platform/delegates/delegate.h"

// The entry point of the task. Returns immediately if the phone cannot send LLDP frames.
int tLldp();

// --- Single sign-on (manager/autologin/): the computer at the PC port receives SSO_TLV_VALUE by LLDP ---
// Called when the agent starts. Sets SSO_TLV_VALUE to zeros.
inline Delegate<void()> resetSignOnValue{"SetTlvValue"};
// Set when single sign-on starts. If true, the agent also sends frames to the computer.
inline std::atomic<bool> lldpSendsToPcPort{false};
