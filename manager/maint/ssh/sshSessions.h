// Finds the users who are logged in by the phone's SSH server. They stay logged in when the server ends. Logins by
// other SSH servers of the machine do not count. Any task may call.
#pragma once

#include <vector>

#include "platform/programs/processWatch.h"
#include "platform/tasks/mutex.h"

class SshSessions {
public:
    void follow(pid_t server);  // call it when the server has started, and with -1 before the server is ended
    int count();                // how many users are logged in, also by a server that has ended
    void terminate();           // logs all of them out

private:
    void look();  // brings m_sessions up to date

    Mutex m_mutex;
    pid_t m_server = -1;
    std::vector<ProcessWatch> m_sessions;
};
