/*
 * Stands in for the machine by printing each change instead of making it, and reports success so
 * that callers carry on as usual. Only restart() has a real effect: it ends the process.
 */
#include "platform/host/deskHost.h"

#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "platform/console/console.h"
#include "platform/host/restart.h"

void DeskHost::restart() {
    std::printf("The phone ends with status %d, to be started again.\n", RESTART_STATUS);
    // _exit does not flush stdio buffers, so the output must go out before it.
    flushConsole();
    _exit(RESTART_STATUS);  // other tasks still run, so nothing of theirs may be torn down
}

int DeskHost::setTime(const timespec&) {
    std::printf("Not on this machine: setting the clock\n");
    return 0;
}

int DeskHost::run(const std::vector<std::string>& command) {
    std::string line;
    // Each word brings its own leading space, which is why the format below has none after the
    // colon.
    for (const std::string& word : command)
        line += " " + word;
    std::printf("Not on this machine:%s\n", line.c_str());
    return 0;
}

pid_t DeskHost::start(const std::vector<std::string>& command) {
    return run(command);
}

int DeskHost::changeInterface(int, unsigned long, void*) {
    std::printf("Not on this machine: changing a network interface\n");
    return 0;
}

bool DeskHost::configure(const std::string& file, const std::string&) {
    std::printf("Not on this machine: writing %s\n", file.c_str());
    return true;
}

std::string DeskHost::interface() const {
    // An empty PHONE_IFACE counts as not set.
    const char* given = std::getenv("PHONE_IFACE");
    return given && *given ? given : "lo";
}
