// What others ask of the power manager.
#pragma once

#include "platform/questions/question.h"

struct PowerQuestions {
    virtual ~PowerQuestions() = default;

    // A key that the station lock forbids was pressed: the user is told so until he moves on.
    virtual void EnterScreenLock() {}
    virtual void LeaveScreenLock() {}

    // The most that the phone and all that hangs on it need, in units of 10 mW; 0: it has a supply of its own.
    virtual int GetPowerValue() { return 0; }
};
inline Question<PowerQuestions> powerManager{"CPowerManager"};
