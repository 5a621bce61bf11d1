/*
 * Looks up five processes by name in /proc and gives each its own fixed level through the host.
 * Only the first match of a name is changed, and a name without a match is passed over silently.
 * The search happens once per call, so a process that starts later keeps the priority it has.
 */
#include "main/processPriority.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <string>

#include "platform/console/console.h"
#include "platform/host/host.h"

namespace {

// Returns the name of the process for an entry in /proc, or an empty string if it is not a process.
std::string processName(const std::filesystem::path& entry) {
    // The kernel cuts the name in "comm" to 15 characters, so a longer name in
    // setProcessPriorities() would never match.
    std::string name;
    std::ifstream file(entry / "comm");
    std::getline(file, name);
    return name;
}

void setProcessPriorityByName(const std::string& name, int level) {
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator("/proc", error)) {
        // Entries such as "meminfo" are not numbers and become 0. The test below drops them
        // together with process 1.
        const pid_t process = std::atoi(entry.path().filename().c_str());
        if (process < 2 || processName(entry.path()) != name)
            continue;
        printLine("Setting %s %d priority to %d", name.c_str(), process, level);
        host().scheduleThread(process, level);
        return;
    }
}

}  // namespace

void setProcessPriorities() {
    if (!hostIsBoard())
        return;
    setProcessPriorityByName("events/0", 59);
    setProcessPriorityByName("nfnetlinkd", 70);
    setProcessPriorityByName("Cadence", 62);
    setProcessPriorityByName("watchdogd", 80);
    setProcessPriorityByName("Upgrade", 80);
}
