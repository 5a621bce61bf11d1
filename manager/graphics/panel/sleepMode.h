// Ends the VPN tunnel and switches off the light of the display, when the user presses the soft key "Sleep". The next
// key brings the light back. Then the soft key "Activate" builds the tunnel again. startSleepMode() does nothing
// while no tunnel is up.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<void()> startSleepMode{"startSleepMode"};
