// What the soft key "Sleep" does: a phone at home need not keep its VPN tunnel while nobody uses it. The VPN ends the
// tunnel and switches the light of the display off. At the next key the light comes back, and the VPN builds the tunnel
// again. Nothing happens when there is no tunnel.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> startSleepMode{"startSleepMode"};
