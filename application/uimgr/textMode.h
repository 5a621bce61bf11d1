// Text mode: an editor of the application in front has the dial pad, and digits do not dial.
//
// It also remembers whether the user is typing at this moment. When the editor suddenly loses the dial pad, the next
// letters must not dial a number.
#pragma once

#include "platform/tasks/deadline.h"

class Outbox;

class TextMode {
public:
    explicit TextMode(Outbox& outbox) : m_outbox(outbox) {}

    // An application wants the dial pad, or no longer needs it. Only an application with the focus gets it. The answer
    // is sent to the application (TEXT_MODE_REPLY).
    void request(int application, bool on, bool hasFocus);
    void withdraw();  // takes the dial pad from the editor: a call needs it, or the application loses the focus

    bool isHeld() const { return m_holder != 0; }

    void noteTyping();                         // the user has typed, and probably goes on within a second
    void stopTyping() { m_typing = NO_WAIT; }  // the user has done something else: the next digits may dial
    bool isTyping() const { return !m_typing.passed(); }

private:
    Outbox& m_outbox;
    int m_holder = 0;  // the application whose editor has the dial pad; 0: none
    Deadline m_typing = NO_WAIT;
};
