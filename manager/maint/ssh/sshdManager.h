// Starts and stops the SSH server, by which technicians log in to the phone.
#pragma once

#include <atomic>
#include <string>

#include "core/threads/backgroundTask.h"
#include "manager/maint/ssh/sshSessions.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/mutex.h"

// The setting SSH_ALLOWED.
enum SshAllowed {
    SSH_NEVER = 0,
    SSH_ALWAYS = 1,
    SSH_ON_DEMAND = 2,  // switched on in the craft menu, until somebody has logged in or SSH_IDLE_TIMEOUT has passed
};

enum SshStatus {
    SSH_OFF = 0,
    SSH_ON = 1,      // also while the server is being started
    SSH_IN_USE = 2,  // somebody is logged in; the server itself may have ended
};

// Any task that holds no lock may call. Another task does the work, so no call waits.
class CLinuxSshdManager {
public:
    static void startWithPhone();  // at the phone's start: starts the server if SSH_ALLOWED is SSH_ALWAYS
    // True: starts the server, whatever SSH_ALLOWED says, and the maker's remote access. False: stops both, and ends
    // all logins.
    static void switchOnDemand(bool on);
    static SshStatus status();

private:
    enum class Sessions { GO_ON, END };  // the users who are logged in when the server ends

    friend class NeverDestroyed<CLinuxSshdManager>;
    CLinuxSshdManager() = default;
    static CLinuxSshdManager& getInstance();

    void Start();
    void Stop();
    bool startServer();
    void stopServer(Sessions sessions);
    // The body of the task "SshdMonitor": keeps the server running, and ends one on demand as SSH_ON_DEMAND says.
    int watch();
    // Restarts the server if it has ended by itself or the phone has another address. False: it cannot be started now.
    bool keepRunning();

    RecursiveMutex m_mutex;  // held while the server is started or stopped
    ChildProgram m_server;
    std::string m_addresses;  // where it listens
    SshSessions m_sessions;
    std::atomic<bool> m_isWanted{false};
    BackgroundTask m_switch{"tSshSwitch", 200};
    BackgroundTask m_monitor{"SshdMonitor", 150};
};

// These two run a program, and wait for its end.
bool ClearHostKey();  // deletes the host key: the server makes a new one at its next start. False: that has failed
std::string get_ssh_host_key_fingerprint();  // empty: there is no host key
