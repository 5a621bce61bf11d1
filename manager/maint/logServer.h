// Sends log lines by UDP to the syslog server in the setting LOGSRVR.
#pragma once

#include "manager/maint/errorLog.h"
#include "platform/files/descriptor.h"

class LogServer {
public:
    static uint32_t address();  // IPv4, in host byte order; 0 if none is known
    // Entries with a lower LogLevel are sent. Returns 0 if there is no server or NVLOGSTAT is 0: nothing is sent.
    static int threshold();

    // Sends the entry if its level is below threshold(), or drops it if that fails. Opening the socket blocks for more
    // than two seconds, since the network may just be coming up.
    void send(const ErrorEntry& entry);

private:
    bool open();

    Descriptor m_socket;
};
