#include "platform/host/simulatorHost.h"

#include <unistd.h>

#include <cstdlib>

#include "platform/console/console.h"
#include "platform/host/restart.h"

void SimulatorHost::restart() {
    printLine("The phone ends with status %d, to be started again.", RESTART_STATUS);
    flushConsole();
    _exit(RESTART_STATUS);  // without destructors, since other tasks are still running
}

int SimulatorHost::setTime(const timespec&) {
    printLine("Not on this machine: setting the clock");
    return 0;
}

int SimulatorHost::run(const std::vector<std::string>& command) {
    std::string line;
    for (const std::string& word : command)
        line += " " + word;
    printLine("Not on this machine:%s", line.c_str());
    return 0;
}

pid_t SimulatorHost::start(const std::vector<std::string>& command) {
    return run(command);
}

int SimulatorHost::changeInterface(int, unsigned long, void*) {
    printLine("Not on this machine: changing a network interface");
    return 0;
}

int SimulatorHost::changeRoutes(std::span<const uint8_t>) {
    printLine("Not on this machine: changing its routes");
    return 0;
}

bool SimulatorHost::configure(const std::string& file, const std::string&) {
    printLine("Not on this machine: writing %s", file.c_str());
    return true;
}

std::string SimulatorHost::interface() const {
    const char* given = std::getenv("PHONE_IFACE");
    return given && *given ? given : "lo";
}
