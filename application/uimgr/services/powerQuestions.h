// The power manager, as other parts of the phone use it.
#pragma once

#include "platform/questions/question.h"

struct PowerQuestions {
    virtual ~PowerQuestions() = default;

    // The user has pressed a key that the locked station does not allow. Shows a notice that the phone is locked, until
    // the user leaves it or LeaveScreenLock() is called.
    virtual void EnterScreenLock() {}
    virtual void LeaveScreenLock() {}

    // The most power that the phone needs with its button modules and its USB device, in units of 10 mW. 0: the phone
    // has a power supply of its own, and takes nothing from the network.
    virtual int GetPowerValue() { return 0; }
};
inline Question<PowerQuestions> powerManager{"CPowerManager"};
