#include "platform/host/namespaceHost.h"

#include <sys/ioctl.h>

#include <filesystem>
#include <fstream>

#include "platform/phonePath.h"

bool NamespaceHost::isPossible() {
    std::error_code unknown;
    const bool isOfTheMachine = std::filesystem::equivalent("/proc/thread-self/ns/net", "/proc/1/ns/net", unknown);
    return !isOfTheMachine && !unknown;
}

int NamespaceHost::changeInterface(int socket, unsigned long request, void* argument) {
    return ioctl(socket, request, argument);
}

bool NamespaceHost::configure(const std::string& file, const std::string& text) {
    const std::string root = phonePath("/");
    const bool isOwn = file.starts_with("/proc/sys/net/") || (root != "/" && file.starts_with(root));
    if (!isOwn)
        return DeskHost::configure(file, text);
    std::ofstream stream(file, std::ios::trunc);
    stream << text << std::flush;
    return stream.good();
}
