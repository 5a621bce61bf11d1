#include "manager/maint/ssh/sshSessions.h"

#include <algorithm>
#include <csignal>
#include <mutex>

namespace {

// After a login, the title of the server's process is "sshd: anna@pts/0", or "sshd: anna [priv]" with such a child
// process. Until the user has been authenticated, there is no "@".
bool isLoggedIn(const ProcessEntry& process) {
    const auto hasUser = [](const ProcessEntry& entry) {
        return entry.title.starts_with("sshd: ") && entry.title.find('@') != std::string::npos;
    };
    return process.title.starts_with("sshd: ") &&
           (hasUser(process) || std::ranges::any_of(childrenOf(process.id), hasUser));
}

}  // namespace

void SshSessions::setServer(pid_t server) {
    const std::lock_guard lock(m_mutex);
    update();
    m_server = server;
}

int SshSessions::count() {
    const std::lock_guard lock(m_mutex);
    update();
    return static_cast<int>(m_sessions.size());
}

void SshSessions::terminate() {
    const std::lock_guard lock(m_mutex);
    update();
    for (const ProcessWatch& session : m_sessions)
        session.signal(SIGTERM);
}

void SshSessions::update() {
    std::erase_if(m_sessions, [](const ProcessWatch& session) { return !session.isRunning(); });
    if (m_server == -1)
        return;
    for (const ProcessEntry& process : childrenOf(m_server))
        if (!std::ranges::count(m_sessions, process.id, &ProcessWatch::id) && isLoggedIn(process))
            m_sessions.emplace_back(process.id);
}
