// What every task understands; its Inbox sees to these.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct SystemInitMsg {
    int ready = 0;  // the semaphore to give once initialised, or 0
};
inline constexpr MessageKind<SystemInitMsg> SYSTEM_INIT{mtSYSINIT};

// By which the phone sees that a task is alive: it comes back, with the queue of the one who answers.
struct GreetingMsg {
    int queue = 0;
};
inline constexpr MessageKind<GreetingMsg> GREETING{mtGREETING};

inline constexpr MessageKind<> SHUTDOWN{mtSHUTDOWN};
