// The task "tLldp": tells the switch about the phone, and the phone what the switch says.
#pragma once

#include <atomic>

#include "platform/questions/question.h"

int tLldp();

// --- Single sign-on: the computer behind the phone learns SSO_TLV_VALUE by LLDP, once that service runs ---
inline Question<void()> resetSignOnValue{"SetTlvValue"};
inline std::atomic<bool> lldpSpeaksToComputer{false};
