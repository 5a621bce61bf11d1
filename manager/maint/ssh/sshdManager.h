// Starts and stops the SSH server, with which technicians log in to the phone.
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
    SSH_ON_DEMAND = 2,  // started in the craft menu; runs until somebody has logged in or SSH_IDLE_TIMEOUT has expired
};

enum SshStatus {
    SSH_OFF = 0,
    SSH_ON = 1,      // also while the server is being started
    SSH_IN_USE = 2,  // somebody is logged in; the server itself may have stopped
};

// Thread-safe, but do not call with a lock held. Does not block: another task starts and stops the server.
class CLinuxSshdManager {
public:
    static void startWithPhone();  // call at startup: starts the server if SSH_ALLOWED is SSH_ALWAYS
    // Starts the server regardless of SSH_ALLOWED, and the manufacturer's remote access; or stops both, and ends all
    // login sessions.
    static void switchOnDemand(bool on);
    static SshStatus status();

private:
    enum class Sessions { KEEP, TERMINATE };

    friend class NeverDestroyed<CLinuxSshdManager>;
    CLinuxSshdManager() = default;
    static CLinuxSshdManager& getInstance();

    void Start();
    void Stop();
    bool startServer();
    void stopServer(Sessions sessions);
    // The entry point of the task "SshdMonitor": keeps the server running, and stops it as described at SSH_ON_DEMAND.
    int watch();
    // Restarts the server if it has exited, or if the phone's address has changed. Returns false if it cannot be
    // started now.
    bool keepRunning();

    RecursiveMutex m_mutex;  // held while the server is started or stopped
    ChildProgram m_server;
    std::string m_addresses;  // where the server listens
    SshSessions m_sessions;
    std::atomic<bool> m_shouldRun{false};
    BackgroundTask m_switchTask{"tSshSwitch", 200};
    BackgroundTask m_monitorTask{"SshdMonitor", 150};
};

// These two run a program, and block until it exits.
bool ClearHostKey();  // makes the server create a new host key at its next start; returns false on failure
std::string get_ssh_host_key_fingerprint();  // empty if there is no host key
