/*
 * Carries out the phone's changes on the real machine, by handing each one to the kernel or to a
 * program and passing the result back to the caller.
 */
#include "platform/host/boardHost.h"

#include <sched.h>
#include <sys/ioctl.h>
#include <sys/reboot.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fstream>

#include "platform/console/console.h"
#include "platform/network/netlink.h"
#include "platform/programs/program.h"

void BoardHost::scheduleThread(pid_t thread, int realTimeLevel) {
    static std::atomic<bool> reported{false};
    const sched_param level{realTimeLevel};
    // The flag is set only when a call fails, so the first failure is printed and later ones stay
    // silent. It is atomic because several threads may get here at once.
    if (sched_setscheduler(thread, SCHED_FIFO, &level) != 0 && !reported.exchange(true))
        printLine("Tasks run with ordinary scheduling: %s", std::strerror(errno));
}

void BoardHost::restart() {
    int result = runProgram({"reboot"});
    // The system call is the fallback if the program fails. It returns only on failure, so the
    // result printed below is 0 or -1.
    if (result != 0)
        result = reboot(RB_AUTOBOOT);
    printLine("ReBootIPT: Watchdog message to reboot failed. Tried other methods to reboot with ret=%d", result);
}

int BoardHost::setTime(const timespec& time) {
    return clock_settime(CLOCK_REALTIME, &time);
}

int BoardHost::run(const std::vector<std::string>& command) {
    return runProgram(command);
}

pid_t BoardHost::start(const std::vector<std::string>& command) {
    return startProgram(command);
}

int BoardHost::changeInterface(int socket, unsigned long request, void* argument) {
    return ioctl(socket, request, argument);
}

int BoardHost::changeRoutes(std::span<const uint8_t> message) {
    return sendNetlink(message);
}

bool BoardHost::configure(const std::string& file, const std::string& text) {
    // The flush makes a write error show in good(), which also reports a failed open.
    std::ofstream stream(file, std::ios::trunc);
    stream << text << std::flush;
    return stream.good();
}
