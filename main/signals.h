// What the phone does on a signal. The handlers only note it; the main thread does the work.
#pragma once

#include <optional>

void installSignalHandlers();

struct SignalRequest {
    int signal;
    bool fromTerminal;  // Ctrl-C, as against a SIGINT that another process sent
};

// The next signal that asks for something, or nothing after so many seconds.
std::optional<SignalRequest> waitForSignal(int seconds);
