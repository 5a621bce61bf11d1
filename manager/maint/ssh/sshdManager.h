// The SSH server, for remote maintenance: always, never, or on demand until somebody has logged in or nobody does.
#pragma once

#include <atomic>
#include <string>

#include "core/threads/backgroundTask.h"
#include "manager/maint/ssh/sshSessions.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/mutex.h"

// Any task may call that holds no lock. Start and Stop take seconds.
class CLinuxSshdManager {
public:
    static CLinuxSshdManager& getInstance();

    // These two do not wait.
    static void startWithPhone();         // if the settings want it
    static void switchOnDemand(bool on);  // with SSH_STATUS; off ends the sessions, too

    bool Start();  // false: it does not run, which is logged
    enum class Sessions { GO_ON, END };
    void Stop(Sessions sessions);

    int NumberOfOpenConnections() { return m_sessions.count(); }

private:
    CLinuxSshdManager() = default;

    bool startServer();
    void stopServer(Sessions sessions);
    int watchDemand();

    RecursiveMutex m_mutex;  // for the time of a start or a stop
    ChildProgram m_server;
    SshSessions m_sessions;
    BackgroundTask m_monitor{"SshdMonitor", 150};
};

bool ClearHostKey();                         // the next server has a new one
std::string get_ssh_host_key_fingerprint();  // empty: there is no key
