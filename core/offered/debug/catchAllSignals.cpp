#include "core/offered/debug/catchAllSignals.h"

#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <csignal>
#include <string_view>

#include "core/offered/log/logger.h"

namespace {

constexpr int LAST_SIGNAL = 31;
// SIGKILL and SIGSTOP cannot be caught. After a fault, returning from the handler would repeat the fault indefinitely.
constexpr int LEFT_ALONE[] = {SIGINT, SIGKILL, SIGSTOP, SIGSEGV, SIGBUS, SIGFPE, SIGILL};

// Async-signal-safe, unlike printf and the logger.
void printNumber(int signal) {
    constexpr std::string_view TEXT = "Platform: signal handler: num: ";
    const int savedError = errno;
    char line[TEXT.size() + sizeof "31"];
    char* end = std::to_chars(std::ranges::copy(TEXT, line).out, std::end(line) - 1, signal).ptr;
    *end++ = '\n';
    [[maybe_unused]] const ssize_t written = ::write(STDOUT_FILENO, line, end - line);
    errno = savedError;
}

}  // namespace

int catchAllSignals() {
    using Utils::CLogger;
    CLogger::GetInstance().DebugA(CLogger::CORE, "Catching signals\n");
    for (int signal = 1; signal <= LAST_SIGNAL; ++signal)
        if (std::ranges::count(LEFT_ALONE, signal) == 0 && std::signal(signal, printNumber) == SIG_ERR)
            CLogger::GetInstance().ErrorA(CLogger::CORE, "Catching signal %d failed\n", signal);
    return 1;
}
