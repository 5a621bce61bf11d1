// Whether an editor of the application in front has the dial pad, and whether its user is still typing.
#pragma once

#include "platform/tasks/deadline.h"

class Outbox;

class TextMode {
public:
    explicit TextMode(Outbox& outbox) : m_outbox(outbox) {}

    void request(int application, bool on, bool hasFocus);  // and answers it
    void withdraw();                                        // for a call, or since the application loses the screen

    bool isHeld() const { return m_holder != 0; }

    void typeOn();
    void stopTyping() { m_typing = NO_WAIT; }
    bool isTyping() const { return !m_typing.passed(); }  // and may not have noticed who has the dial pad by now

private:
    Outbox& m_outbox;
    int m_holder = 0;
    Deadline m_typing = NO_WAIT;
};
