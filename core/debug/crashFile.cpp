#include "core/debug/crashFile.h"

#include <execinfo.h>
#include <fcntl.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <array>
#include <charconv>
#include <csignal>
#include <ctime>

#include "core/log/eventLog.h"
#include "core/process/fileStore.h"
#include "core/product/softwareRelease.h"
#include "platform/files/atomicWrite.h"

namespace {

constexpr char NEW_FILE[] = "/VelorDir/nvdata/crash.txt", LOGGED_FILE[] = "/VelorDir/nvdata/lastCrash.txt";
constexpr std::array FAULTS{SIGILL, SIGABRT, SIGBUS, SIGFPE, SIGSEGV};
constexpr int MAX_ADDRESSES = 40;

// The signal handler may neither allocate memory nor lock a mutex, so installCrashHandler() prepares these.
MachinePath crashPath;
std::array<struct sigaction, FAULTS.size()> previousActions;

void write(int file, std::string_view text) {
    [[maybe_unused]] const ssize_t written = ::write(file, text.data(), text.size());
}

void writeNumber(int file, std::string_view label, uint64_t number, int base = 10) {
    char digits[24];
    write(file, label);
    write(file, {digits, std::to_chars(std::begin(digits), std::end(digits), number, base).ptr});
}

void describeCrash(int file, int signal, const siginfo_t& information) {
    char task[17] = "";
    ::prctl(PR_GET_NAME, task);
    writeNumber(file, "signal ", signal);
    writeNumber(file, " at 0x", reinterpret_cast<uintptr_t>(information.si_addr), 16);
    write(file, " in ");
    write(file, task);
    write(file, ", release ");
    write(file, SOFTWARE_RELEASE);
    writeNumber(file, ", time ", ::time(nullptr));
    write(file, "\n");
    void* addresses[MAX_ADDRESSES];
    ::backtrace_symbols_fd(addresses, ::backtrace(addresses, MAX_ADDRESSES), file);
}

// Writes the file and restores the previous handlers. On return, the faulty instruction runs again and ends the
// process. A signal sent by a process, such as that of abort(), would not recur, so it is raised again here.
void onFault(int signal, siginfo_t* information, void*) {
    for (size_t i = 0; i < FAULTS.size(); ++i)
        ::sigaction(FAULTS[i], &previousActions[i], nullptr);
    if (const int file = ::open(crashPath.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600); file >= 0) {
        describeCrash(file, signal, *information);
        ::close(file);
    }
    if (information->si_code <= 0)
        ::raise(signal);
}

}  // namespace

void installCrashHandler() {
    crashPath = phonePath(NEW_FILE);
    void* address;
    ::backtrace(&address, 1);  // loads libgcc, which is not possible in the signal handler
    struct sigaction action {};
    action.sa_flags = SA_SIGINFO | SA_ONSTACK;  // the fault may be a stack overflow
    action.sa_sigaction = onFault;
    for (size_t i = 0; i < FAULTS.size(); ++i)
        ::sigaction(FAULTS[i], &action, &previousActions[i]);
}

void logLastCrash() {
    const auto crash = readWholeFile(NEW_FILE);
    if (!crash || !atomicRename(phonePath(NEW_FILE), phonePath(LOGGED_FILE)))
        return;
    logFailure("The phone has crashed: %s", crash->substr(0, crash->find('\n')).c_str());
}
