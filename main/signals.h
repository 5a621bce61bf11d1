// Receives Unix signals. The handlers only note a signal; the main thread then does what it asks for.
#pragma once

#include <optional>

#include "platform/tasks/deadline.h"

void installSignalHandlers();  // the phone then ignores all signals but those of waitForSignal() and of crashes

struct SignalRequest {
    int signal;
    bool isCtrlC;  // SIGINT comes from the terminal, and not from another process
};

// Waits for SIGTERM, SIGINT, SIGHUP or SIGUSR2. None: there was no such signal before the deadline.
std::optional<SignalRequest> waitForSignal(Deadline deadline);
