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
    // Takes the dial pad from the editor, if one has it, and tells its application (TEXT_MODE_WITHDRAWN). Call it when
    // a call needs the dial pad, or another application gets the focus. If the user has not caused this by a key press
    // (keyPress.h), they may be in the middle of a word: then it also calls onTyping().
    void withdraw();

    bool isHeld() const { return m_holder != 0; }  // an editor has the dial pad

    void onTyping();                                      // the user has typed, and probably goes on within a second
    void stopTyping() { m_typing = NO_WAIT; }             // the user has done something else: the next digits may dial
    bool isTyping() const { return !m_typing.passed(); }  // true for a second after onTyping()

private:
    Outbox& m_outbox;
    int m_holder = 0;  // the application whose editor has the dial pad; 0: none
    Deadline m_typing = NO_WAIT;
};
