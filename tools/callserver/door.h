// The UNIX socket by which a test commands the server: a line in, and "ok" or "error" with a reason out.
#pragma once

#include <list>
#include <string>

#include "platform/files/descriptor.h"
#include "tools/callserver/eventLoop.h"

class Door {
public:
    Door(const std::string& path, std::function<void(const std::string&)> obey);
    bool isOpen() const { return static_cast<bool>(m_listener); }

private:
    struct Visitor {
        Descriptor socket;
        std::string unread;
        Subscription reading;
    };

    void admit();
    void hear(std::list<Visitor>::iterator visitor);
    std::string answerTo(const std::string& line) const;

    const std::function<void(const std::string&)> m_obey;
    const Descriptor m_listener;
    const Subscription m_admitting;
    std::list<Visitor> m_visitors;
};

// The other side: the answer's line, or an error's when nobody is there.
std::string askAtDoor(const std::string& path, const std::string& line);
