// The task "tLldp" exchanges LLDP frames with the network switch. It describes the phone to the switch, and stores what
// the switch says, for example the voice VLAN, in the settings.
#pragma once

#include <atomic>

#include "platform/questions/question.h"

int tLldp();

// --- Single sign-on (manager/autologin/): the computer at the PC port learns SSO_TLV_VALUE by LLDP ---
inline Question<void()> resetSignOnValue{"SetTlvValue"};  // sets SSO_TLV_VALUE to zeros
inline std::atomic<bool> lldpSpeaksToComputer{false};     // true: the agent also sends frames to the computer
