// The power manager, as other parts of the phone use it.
#pragma once

#include "platform/delegates/delegate.h"

struct PowerDelegate {
    virtual ~PowerDelegate() = default;

    // Only shows a notice that the phone is locked. Call it when the locked phone refuses a key.
    virtual void EnterScreenLock() {}
    virtual void LeaveScreenLock() {}  // closes that notice, if it is shown

    // How much power the phone, its button modules and its USB device need together at most, in units of 10 mW. 0: the
    // phone has a power adapter, or the power manager has not started yet.
    virtual int GetPowerValue() { return 0; }
};
inline Delegate<PowerDelegate> powerManager{"CPowerManager"};
