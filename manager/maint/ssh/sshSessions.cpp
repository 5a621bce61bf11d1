#include "manager/maint/ssh/sshSessions.h"

#include <algorithm>
#include <csignal>
#include <mutex>

namespace {

// A process of the server is titled "sshd: anna@pts/0" once Anna is logged in, or it is "sshd: anna [priv]" and has
// such a child. Before that, while the password is typed, there is no "@".
bool isLoggedIn(const ProcessEntry& process) {
    const auto hasUser = [](const ProcessEntry& entry) {
        return entry.title.starts_with("sshd: ") && entry.title.find('@') != std::string::npos;
    };
    return process.title.starts_with("sshd: ") &&
           (hasUser(process) || std::ranges::any_of(childrenOf(process.id), hasUser));
}

}  // namespace

void SshSessions::follow(pid_t server) {
    const std::lock_guard lock(m_mutex);
    look();
    m_server = server;
}

int SshSessions::count() {
    const std::lock_guard lock(m_mutex);
    look();
    return static_cast<int>(m_sessions.size());
}

void SshSessions::terminate() {
    const std::lock_guard lock(m_mutex);
    look();
    for (const ProcessWatch& session : m_sessions)
        session.signal(SIGTERM);
}

void SshSessions::look() {
    std::erase_if(m_sessions, [](const ProcessWatch& session) { return !session.isRunning(); });
    if (m_server == -1)
        return;
    for (const ProcessEntry& process : childrenOf(m_server))
        if (!std::ranges::count(m_sessions, process.id, &ProcessWatch::id) && isLoggedIn(process))
            m_sessions.emplace_back(process.id);
}
