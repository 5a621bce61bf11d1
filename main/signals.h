// Handles Unix signals. The signal handlers only record them, and the main thread executes the requests.
#pragma once

#include <optional>

#include "platform/tasks/deadline.h"

void installSignalHandlers();  // also ignores all signals except those of waitForSignal() and those for crashes

struct SignalRequest {
    int signal;
    bool isCtrlC;  // the SIGINT is from the terminal, and not from another process
};

// Waits for SIGTERM, SIGINT, SIGHUP or SIGUSR2. Returns std::nullopt on timeout.
std::optional<SignalRequest> waitForSignal(Deadline deadline);
