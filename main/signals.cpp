/*
 * Turns signals into requests for a single waiting thread. A handler sets the flag of its signal
 * and then writes to an event descriptor; waitForSignal() takes the flags and sleeps on the
 * descriptor when none is set. The flags carry the information and the descriptor only wakes, so a
 * signal that repeats before it is served gives one request. installSignalHandlers() must run
 * first, since it creates the descriptor.
 */
#include "main/signals.h"

#include <poll.h>
#include <sys/eventfd.h>

#include <array>
#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstdio>

namespace {

constexpr int LAST_SIGNAL = 31;
constexpr std::array REQUESTS{SIGTERM, SIGINT, SIGHUP, SIGUSR2};

// The handlers wake the main thread through this descriptor: a signal handler must not use the task layer's semaphores.
int wakeup = -1;
std::array<std::atomic<bool>, LAST_SIGNAL + 1> pending{};
std::atomic<bool> interruptFromTerminal{false};

void recordRequest(int signal, siginfo_t* information, void*) {
    // The write below may change errno, which the interrupted code may be about to read.
    const int savedError = errno;
    // The kernel itself sends the SIGINT of Ctrl+C, while one from kill() has the code SI_USER.
    // The origin is stored before the pending flag, so whoever sees the flag also sees the origin.
    if (signal == SIGINT && information->si_code == SI_KERNEL)
        interruptFromTerminal = true;
    pending[signal] = true;
    ::eventfd_write(wakeup, 1);
    errno = savedError;
}

void ignore(int) {}

void install(int signal) {
    struct sigaction action {};
    action.sa_flags = SA_RESTART;
    switch (signal) {
        // The system does not allow these two to be caught, so sigaction() would only fail.
        case SIGKILL:
        case SIGSTOP:
            return;
        case SIGILL:
        case SIGABRT:
        case SIGBUS:
        case SIGFPE:
        case SIGSEGV:
            return;  // crashes keep their default action
        case SIGTERM:
        case SIGINT:
        case SIGHUP:
        case SIGUSR2:
            action.sa_flags |= SA_SIGINFO;
            action.sa_sigaction = recordRequest;
            break;
        default:
            action.sa_handler = ignore;  // not SIG_IGN, which the programs that the phone starts would inherit
    }
    if (::sigaction(signal, &action, nullptr) != 0)
        std::printf("\nmain(): sigaction failed for signal--%d--", signal);
}

std::optional<SignalRequest> takePending() {
    // The order of REQUESTS decides when several are pending: SIGTERM is served before SIGHUP.
    // exchange() takes the flag and clears it in one step, so a signal arriving just afterwards is
    // kept for the next call.
    for (const int signal : REQUESTS)
        if (pending[signal].exchange(false))
            return SignalRequest{signal, signal == SIGINT && interruptFromTerminal};
    return std::nullopt;
}

}  // namespace

void installSignalHandlers() {
    wakeup = ::eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
    for (int signal = 1; signal <= LAST_SIGNAL; signal++)
        install(signal);
}

std::optional<SignalRequest> waitForSignal(Deadline deadline) {
    for (;;) {
        if (const auto request = takePending())
            return request;
        pollfd descriptor{.fd = wakeup, .events = POLLIN};
        // Only 0 is a timeout. An interrupted poll() returns -1, and the loop then looks at the
        // flags again.
        if (::poll(&descriptor, 1, deadline.pollMilliseconds()) == 0)
            return std::nullopt;
        // Reading resets the counter; otherwise poll() would return at once in every later round.
        // The flags are checked after the read, so a signal that arrives in between is not lost.
        eventfd_t count = 0;
        ::eventfd_read(wakeup, &count);
    }
}
