// What the soft key "Sleep" does: a phone at home need not keep its VPN tunnel while nobody uses it. The VPN ends the
// tunnel and switches the light of the display off. The next key brings the light back. The screen then offers the soft
// key "Activate", which builds the tunnel again. Nothing happens without a tunnel, or while the VPN is repairing it.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> startSleepMode{"startSleepMode"};
