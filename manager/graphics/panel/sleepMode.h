// For the soft key "Sleep": a phone at home need not keep its VPN tunnel while nobody uses it. The VPN ends the tunnel
// and switches off the light of the display. The next key brings the light back. Then the soft key "Activate" builds
// the tunnel again. startSleepMode() does nothing without a tunnel, or while the VPN repairs it.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> startSleepMode{"startSleepMode"};
