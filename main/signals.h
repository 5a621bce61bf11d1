// What the phone does on a signal. The handlers only note it; the main thread does the work.
#pragma once

#include <optional>

#include "platform/tasks/deadline.h"

void installSignalHandlers();

struct SignalRequest {
    int signal;
    bool fromTerminal;  // Ctrl-C, as against a SIGINT that another process sent
};

// The next signal that asks for something, or nothing at the deadline.
std::optional<SignalRequest> waitForSignal(Deadline deadline);
