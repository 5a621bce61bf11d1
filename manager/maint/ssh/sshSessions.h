// The logins over SSH: those of the phone's own server, also once that has ended. Others on the machine are none.
#pragma once

#include <vector>

#include "platform/programs/processWatch.h"
#include "platform/tasks/mutex.h"

// Any task may call.
class SshSessions {
public:
    void follow(pid_t server);  // -1: it has ended; its sessions go on
    int count();
    void end();

private:
    void look();

    Mutex m_mutex;
    pid_t m_server = -1;
    std::vector<ProcessWatch> m_sessions;
};
