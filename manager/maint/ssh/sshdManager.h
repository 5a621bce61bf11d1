// The SSH server, for remote maintenance: always, never, or on demand until somebody has logged in or nobody does.
#pragma once

#include <atomic>
#include <string>

#include "core/threads/backgroundTask.h"
#include "manager/maint/ssh/sshSessions.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/mutex.h"

enum SshAllowed { SSH_NEVER = 0, SSH_ALWAYS = 1, SSH_ON_DEMAND = 2 };  // the setting SSH_ALLOWED

// As the menu and network managers see it: a login may go on without the server.
enum SshStatus { SSH_OFF = 0, SSH_ON = 1, SSH_IN_USE = 2 };

// Any task may call that holds no lock; nobody waits.
class CLinuxSshdManager {
public:
    static void startWithPhone();         // if the settings want it
    static void switchOnDemand(bool on);  // off ends the sessions, too
    static SshStatus status();

private:
    enum class Sessions { GO_ON, END };

    CLinuxSshdManager() = default;
    static CLinuxSshdManager& getInstance();

    void Start();
    void Stop();
    bool startServer();
    void stopServer(Sessions sessions);
    int watch();
    bool keepRunning();

    RecursiveMutex m_mutex;  // for the time of a start or a stop
    ChildProgram m_server;
    uint32_t m_address = 0;  // at which it is reached
    SshSessions m_sessions;
    std::atomic<bool> m_isWanted{false};
    BackgroundTask m_switch{"tSshSwitch", 200};
    BackgroundTask m_monitor{"SshdMonitor", 150};
};

bool ClearHostKey();                         // the next server has a new one
std::string get_ssh_host_key_fingerprint();  // empty: there is no key
