// Messages to every task. Its message loop (inbox.h) handles them.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct SystemInitMsg {
    int ready = 0;  // the semaphore to give after initialisation; 0: none
};
// The first message that a task gets: the task initialises itself.
inline constexpr MessageKind<SystemInitMsg> SYSTEM_INIT{mtSYSINIT};

// Tests whether a task still responds: the task sends the same message back.
struct PingMsg {
    int queue = 0;  // where to send the reply; in the reply, the queue of the task that replies
};
inline constexpr MessageKind<PingMsg> WATCHDOG_PING{mtGREETING};

inline constexpr MessageKind<> SHUTDOWN{mtSHUTDOWN};  // stops the task; sent only by tests
