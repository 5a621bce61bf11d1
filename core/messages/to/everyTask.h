// Messages for every task. The loop of the task (inbox.h) handles them.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct SystemInitMsg {
    int ready = 0;  // the semaphore to give once the task is initialised; 0: none
};
// The first message that a task gets: the task initialises itself.
inline constexpr MessageKind<SystemInitMsg> SYSTEM_INIT{mtSYSINIT};

// Tests whether a task still works: the task sends the same message back.
struct PingMsg {
    int queue = 0;  // where to send the answer; in the answer, the queue of the task that answers
};
inline constexpr MessageKind<PingMsg> WATCHDOG_PING{mtGREETING};

inline constexpr MessageKind<> SHUTDOWN{mtSHUTDOWN};  // ends the task; only tests send it
