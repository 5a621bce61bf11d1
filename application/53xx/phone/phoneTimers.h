// What the timers of the phone application send to "tPhone".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class PhoneTimer {
    second,
    lampsSettled,   // of `button`
    digitsUnused,   // dialled on `button`, which has stayed idle, or on none
    callerSettled,  // the display text of a call
    textSettled,    // a general one
    joinOver,
    autoAnswer,
    answerAfterDrop,  // of `button`
    dialStep,
    labelsOverdue,
    saveLabels,
    agentIdOverdue,
    agentLoggedOut,
};

struct PhoneTimerMsg {
    PhoneTimer timer;
    int button = -1;
};
inline constexpr MessageKind<PhoneTimerMsg> PHONE_TIMER{mtTIMENOTIFY, stPHONETIMER};
