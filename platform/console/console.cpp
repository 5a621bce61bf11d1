#include "platform/console/console.h"

#include <poll.h>
#include <semaphore.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <cstdarg>
#include <cstdio>
#include <string>

#include "platform/console/consoleBuffer.h"
#include "platform/tasks/taskLib.h"
#include "platform/tasks/threadSanitizer.h"

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/common_interface_defs.h>
#endif

namespace {

constexpr int PRIORITY = 250;
constexpr auto SHUTDOWN_TIMEOUT = 2s;
constexpr int CRASHES[] = {SIGSEGV, SIGBUS, SIGILL, SIGFPE, SIGABRT};

// Not guarded by a lock, since a crashing task might hold it. The lock of stdout allows only one writer at a time.
constinit ConsoleBuffer buffer;
sem_t hasWork;
std::atomic<bool> isReportingLoss{false};
struct sigaction previousHandlers[NSIG];

ssize_t writeToBuffer(void*, const char* bytes, size_t length) {
    const HiddenFromThreadSanitizer hidden;
    buffer.put({bytes, length});
    sem_post(&hasWork);
    return static_cast<ssize_t>(length);
}

// Writes the whole text, or drops it if the console is closed.
void writeOut(std::string_view text) {
    while (!text.empty()) {
        pollfd console{STDOUT_FILENO, POLLOUT, 0};
        if (const ssize_t written = ::write(console.fd, text.data(), text.size()); written >= 0)
            text.remove_prefix(written);
        else if (errno == EAGAIN)
            ::poll(&console, 1, -1);
        else if (errno != EINTR)
            return;
    }
}

void reportLoss() {
    isReportingLoss = true;
    if (const size_t lost = buffer.takeLostLines())
        writeOut("The console was too slow: " + std::to_string(lost) + " lines are lost\n");
    isReportingLoss = false;
}

int tConsole() {
    for (;;) {
        sem_wait(&hasWork);
        for (std::string_view text; !(text = buffer.front()).empty(); buffer.drop(text.size()))
            writeOut(text);
        reportLoss();
    }
    return 0;
}

// Async-signal-safe.
void waitUntilWritten() {
    constexpr int POLL_INTERVAL_MS = 2;
    for (const Deadline deadline = SHUTDOWN_TIMEOUT; (!buffer.isEmpty() || isReportingLoss) && !deadline.passed();)
        ::poll(nullptr, 0, POLL_INTERVAL_MS);
}

// Restores the previous handler. When this returns, the faulty instruction runs again, and the process crashes as
// usual.
void onCrash(int signal, siginfo_t* cause, void*) {
    waitUntilWritten();
    ::sigaction(signal, &previousHandlers[signal], nullptr);
    if (const bool wasSent = cause->si_code <= 0; wasSent)
        ::raise(signal);
}

void watchForCrashes() {
    struct sigaction action {};
    action.sa_sigaction = onCrash;
    action.sa_flags = SA_SIGINFO | SA_ONSTACK;
    for (const int signal : CRASHES)
        ::sigaction(signal, &action, &previousHandlers[signal]);
#ifdef __SANITIZE_ADDRESS__
    __sanitizer_set_death_callback(waitUntilWritten);
#endif
}

}  // namespace

void startConsole() {
    sem_init(&hasWork, 0, 0);
    FILE* const stream = ::fopencookie(nullptr, "w", {.write = writeToBuffer});
    if (!stream || taskSpawn("tConsole", PRIORITY, 0, 0, tConsole) == -1)
        return;  // the phone then writes directly to the console
    std::setvbuf(stream, nullptr, _IOLBF, 0);
    std::fflush(stdout);
    stdout = stderr = stream;
    watchForCrashes();
}

void flushConsole() {
    std::fflush(stdout);
    waitUntilWritten();
}

void printLine(const char* format, ...) {
    va_list values;
    va_start(values, format);
    flockfile(stdout);
    std::vprintf(format, values);
    std::putchar('\n');
    funlockfile(stdout);
    va_end(values);
}
