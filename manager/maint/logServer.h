// Sends log lines to the syslog server that the setting LOGSRVR names, by UDP.
#pragma once

#include "manager/maint/errorLog.h"
#include "platform/files/descriptor.h"

class LogServer {
public:
    static uint32_t address();  // IPv4; 0: there is no server
    // Reports with a level below this one are sent. 0: none are sent, because there is no server or nobody has chosen a
    // level.
    static int wantedLevel();

    // Sends the entry if its level is wanted. An entry that cannot be sent is lost.
    void send(const ErrorEntry& entry);

private:
    bool open();

    Descriptor m_socket;
};
