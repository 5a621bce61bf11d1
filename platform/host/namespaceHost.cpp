/*
 * Finds out whether the phone has a network namespace of its own, and if so makes network changes
 * for real. Files outside its own area are left to SimulatorHost.
 */
#include "platform/host/namespaceHost.h"

#include <sys/ioctl.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "platform/files/phonePath.h"
#include "platform/network/netlink.h"

namespace {

// Returns 0 if the process has no parent, or if the phone has no permission to read it.
pid_t parentOf(pid_t process) {
    std::ifstream status("/proc/" + std::to_string(process) + "/status");
    pid_t parent = 0;
    for (std::string line; std::getline(status, line);)
        if (std::sscanf(line.c_str(), "PPid: %d", &parent) == 1)
            break;
    return parent;
}

// Returns an empty path if the phone has no permission to read it.
std::filesystem::path networkOf(const std::string& process) {
    std::error_code unknown;
    // The link's text identifies the namespace, so equal texts mean the same network. With the
    // error code, a failure gives an empty path instead of an exception.
    return std::filesystem::read_symlink("/proc/" + process + "/ns/net", unknown);
}

}  // namespace

bool NamespaceHost::isPossible() {
    const auto own = networkOf("thread-self");
    // Walks up from the parent until some ancestor has a different network. Unreadable ancestors
    // are skipped, and parent 0 ends the walk with false.
    for (pid_t ancestor = getppid(); ancestor != 0 && !own.empty(); ancestor = parentOf(ancestor))
        if (const auto network = networkOf(std::to_string(ancestor)); !network.empty() && network != own)
            return true;
    return false;
}

int NamespaceHost::changeInterface(int socket, unsigned long request, void* argument) {
    return ioctl(socket, request, argument);
}

int NamespaceHost::changeRoutes(std::span<const uint8_t> message) {
    return sendNetlink(message);
}

bool NamespaceHost::configure(const std::string& file, const std::string& text) {
    const MachinePath root = phonePath("/");
    // Every absolute path starts with "/", so a root of "/" must not count as the phone's own.
    const bool isOwn = file.starts_with("/proc/sys/net/") || (root != "/" && file.starts_with(root));
    if (!isOwn)
        return SimulatorHost::configure(file, text);
    std::ofstream stream(file, std::ios::trunc);
    stream << text << std::flush;
    return stream.good();
}
