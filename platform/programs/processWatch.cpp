#include "platform/programs/processWatch.h"

#include <poll.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

namespace fs = std::filesystem;

namespace {

// The file has "12 (a name) S 1 ...". The parent is the second word after the name, which may contain any characters.
pid_t parentOf(const fs::path& process) {
    std::ifstream file(process / "stat");
    std::string line;
    std::getline(file, line);
    std::istringstream rest(line.substr(line.rfind(')') + 1));
    std::string state;
    pid_t parent = 0;
    rest >> state >> parent;
    return parent;
}

std::string titleOf(pid_t process) {
    std::ifstream file("/proc/" + std::to_string(process) + "/cmdline");
    std::string title{std::istreambuf_iterator<char>(file), {}};
    std::ranges::replace(title, '\0', ' ');
    return title;
}

}  // namespace

std::vector<ProcessEntry> childrenOf(pid_t parent) {
    std::vector<ProcessEntry> children;
    std::error_code error;
    for (fs::directory_iterator process("/proc", error), end; !error && process != end; process.increment(error)) {
        const pid_t id = std::atoi(process->path().filename().c_str());
        if (id > 0 && parentOf(process->path()) == parent)
            children.push_back({id, titleOf(id)});
    }
    return children;
}

ProcessWatch::ProcessWatch(pid_t process)
    : m_id(process), m_process(static_cast<int>(syscall(SYS_pidfd_open, process, 0))) {}

bool ProcessWatch::isRunning() const {
    pollfd ended{m_process.get(), POLLIN, 0};
    return m_process && poll(&ended, 1, 0) == 0;
}

void ProcessWatch::signal(int number) const {
    if (m_process)
        syscall(SYS_pidfd_send_signal, m_process.get(), number, nullptr, 0);
}
