// The task "tLldp" exchanges LLDP frames with the network switch. It describes the phone to the switch, and stores what
// the switch says, for example the voice VLAN, in the settings.
#pragma once

#include <atomic>

#include "platform/questions/question.h"

int tLldp();  // the body of the task: returns when the task is to stop, or at once if the phone cannot send such frames

// --- Single sign-on (manager/autologin/): the computer at the PC port learns SSO_TLV_VALUE by LLDP ---
inline Question<void()> resetSignOnValue{"SetTlvValue"};  // sets SSO_TLV_VALUE to zeros, when the agent starts
inline std::atomic<bool> lldpSpeaksToComputer{false};     // true: the agent also sends frames to the computer
