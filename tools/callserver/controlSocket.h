// The UNIX socket by which a running server gets commands. For each line it answers "ok", or "error" and a reason.
#pragma once

#include <list>
#include <string>

#include "platform/files/descriptor.h"
#include "tools/callserver/eventLoop.h"

class ControlSocket {
public:
    // `execute` gets each line, and throws BadCommand for one that it cannot carry out.
    ControlSocket(const std::string& path, std::function<void(const std::string&)> execute);
    bool isOpen() const { return static_cast<bool>(m_listener); }

private:
    struct Client {
        Descriptor socket;
        std::string unread;
        Subscription reading;
    };

    void admit();
    void hear(std::list<Client>::iterator client);
    std::string answerTo(const std::string& line) const;

    const std::function<void(const std::string&)> m_execute;
    const Descriptor m_listener;
    const Subscription m_accepting;
    std::list<Client> m_clients;
};

// Sends a line to the server that listens at `path`, and returns its answer: "error ..." also if no server is there.
std::string sendCommand(const std::string& path, const std::string& line);
