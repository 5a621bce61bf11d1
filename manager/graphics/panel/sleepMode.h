// Closes the VPN tunnel and switches off the backlight, when the user presses the soft key "Sleep". The next key press
// switches the backlight on; the soft key "Activate" then establishes the tunnel again. startSleepMode() does nothing
// if no tunnel is up.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<void()> startSleepMode{"startSleepMode"};
