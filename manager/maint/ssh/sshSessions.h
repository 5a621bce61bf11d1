// The login sessions of the phone's SSH server. They continue after the server has stopped. Sessions of other SSH
// servers on the machine are ignored. Thread-safe.
#pragma once

#include <vector>

#include "platform/programs/processWatch.h"
#include "platform/tasks/mutex.h"

class SshSessions {
public:
    // Sets the server process whose new sessions are counted. Call after the server has started, and with -1 before it
    // is stopped.
    void setServer(pid_t server);
    int count();       // includes the sessions of a server that has stopped
    void terminate();  // ends all sessions

private:
    void update();  // updates m_sessions

    Mutex m_mutex;
    pid_t m_server = -1;
    std::vector<ProcessWatch> m_sessions;
};
