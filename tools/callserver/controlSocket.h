// The Unix domain socket for commands to a running server. It replies to each line with "ok", or "error" and a reason.
#pragma once

#include <list>
#include <string>

#include "platform/files/descriptor.h"
#include "tools/callserver/eventLoop.h"

class ControlSocket {
public:
    // `execute` is called for each line, and throws BadCommand if it fails.
    ControlSocket(const std::string& path, std::function<void(const std::string&)> execute);
    bool isOpen() const { return static_cast<bool>(m_listener); }

private:
    struct Client {
        Descriptor socket;
        std::string unread;
        Subscription reading;
    };

    void accept();
    void read(std::list<Client>::iterator client);
    std::string answerTo(const std::string& line) const;

    const std::function<void(const std::string&)> m_execute;
    const Descriptor m_listener;
    const Subscription m_accepting;
    std::list<Client> m_clients;
};

// Sends a line to the server that listens at `path`, and returns its reply, or "error ..." if no server replies.
std::string sendCommand(const std::string& path, const std::string& line);
