// The log server that the administrator set up; syslog lines go there over UDP.
#pragma once

#include "manager/maint/errorLog.h"
#include "platform/files/descriptor.h"

class LogServer {
public:
    static uint32_t address();  // the one in use or, while nobody has chosen one, the first of IPv4; 0: none
    static int wantedLevel();   // reports below it are sent; 0 without a server that has an IPv4 address

    // Sends the entry if its level is wanted; a line that cannot be sent is lost. The socket stays open as long as
    // there is a server to send to.
    void send(const ErrorEntry& entry);

private:
    bool open();

    Descriptor m_socket;
};
