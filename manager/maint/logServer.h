// Sends log lines to the syslog server that the setting LOGSRVR names, by UDP.
#pragma once

#include "manager/maint/errorLog.h"
#include "platform/files/descriptor.h"

class LogServer {
public:
    static uint32_t address();  // IPv4, the first octet the most significant; 0: none is known
    // Entries with a lower LogLevel are sent. 0: none are, since there is no server or NVLOGSTAT is 0.
    static int threshold();

    // Sends the entry if its level is below threshold(). This may take more than two seconds, since the network may
    // just be coming up. An entry that cannot be sent is lost.
    void send(const ErrorEntry& entry);

private:
    bool open();

    Descriptor m_socket;
};
