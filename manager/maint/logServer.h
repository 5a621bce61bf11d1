// The log server that the administrator set up; syslog lines go there over UDP.
#pragma once

#include "manager/maint/errorLog.h"

class LogServer {
public:
    LogServer() = default;
    ~LogServer() { close(); }
    LogServer(const LogServer&) = delete;
    LogServer& operator=(const LogServer&) = delete;

    // Sends the entry if its level is wanted; a line that cannot be sent is lost. The socket stays open as long as
    // there is a server to send to.
    void send(const ErrorEntry& entry);

private:
    void close();

    int m_socket = -1;
};
