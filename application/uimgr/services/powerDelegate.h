// The interface to the power manager.
#pragma once

#include "platform/delegates/delegate.h"

struct PowerDelegate {
    virtual ~PowerDelegate() = default;

    // Shows a notice that the phone is locked, but does not lock it. Call when the locked phone refuses a key.
    virtual void EnterScreenLock() {}
    virtual void LeaveScreenLock() {}  // closes that notice, if it is shown

    // Returns the maximum power consumption of the phone with its button modules and its USB device, in units of 10 mW,
    // or 0 if the phone has a power adapter or the power manager has not started yet.
    virtual int GetPowerValue() { return 0; }
};
inline Delegate<PowerDelegate> powerManager{"CPowerManager"};
