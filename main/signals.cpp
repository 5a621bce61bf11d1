#include "main/signals.h"

#include <semaphore.h>

#include <array>
#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <ctime>

namespace {

constexpr int LAST_SIGNAL = 31;
constexpr std::array REQUESTS{SIGTERM, SIGINT, SIGHUP, SIGUSR2};

// POSIX semaphores may be given in a handler; those of the task layer may not.
sem_t arrived;
std::array<std::atomic<bool>, LAST_SIGNAL + 1> pending{};
std::atomic<bool> interruptFromTerminal{false};

void noteRequest(int signal, siginfo_t* information, void*) {
    const int savedError = errno;
    if (signal == SIGINT && information->si_code == SI_KERNEL)
        interruptFromTerminal = true;
    pending[signal] = true;
    sem_post(&arrived);
    errno = savedError;
}

void ignore(int) {}

void install(int signal) {
    struct sigaction action {};
    action.sa_flags = SA_RESTART;
    switch (signal) {
        case SIGKILL:
        case SIGSTOP:
            return;
        case SIGILL:
        case SIGABRT:
        case SIGBUS:
        case SIGFPE:
        case SIGSEGV:
            return;  // a fault of the program ends it
        case SIGTERM:
        case SIGINT:
        case SIGHUP:
        case SIGUSR2:
            action.sa_flags |= SA_SIGINFO;
            action.sa_sigaction = noteRequest;
            break;
        default:
            action.sa_handler = ignore;  // a handler, since started programs would inherit an ignored signal
    }
    if (::sigaction(signal, &action, nullptr) != 0)
        std::printf("\nmain(): sigaction failed for signal--%d--", signal);
}

std::optional<SignalRequest> takePending() {
    for (const int signal : REQUESTS)
        if (pending[signal].exchange(false))
            return SignalRequest{signal, signal == SIGINT && interruptFromTerminal};
    return std::nullopt;
}

}  // namespace

void installSignalHandlers() {
    sem_init(&arrived, 0, 0);
    for (int signal = 1; signal <= LAST_SIGNAL; signal++)
        install(signal);
}

std::optional<SignalRequest> waitForSignal(int seconds) {
    timespec end{};
    clock_gettime(CLOCK_MONOTONIC, &end);
    end.tv_sec += seconds;
    for (;;) {
        if (sem_clockwait(&arrived, CLOCK_MONOTONIC, &end) == 0) {
            if (const auto request = takePending())
                return request;
        } else if (errno != EINTR) {
            return std::nullopt;
        }
    }
}
