// Text mode: an editor of the application with the focus has the dial pad, and digits do not dial.
//
// Also tracks whether the user is currently typing: if the editor suddenly loses the dial pad, the next keys must not
// dial a number.
#pragma once

#include "platform/tasks/deadline.h"

class Outbox;

class TextMode {
public:
    explicit TextMode(Outbox& outbox) : m_outbox(outbox) {}

    // An application wants the dial pad, or no longer needs it. Only an application with the focus gets it. Sends the
    // reply to the application (TEXT_MODE_REPLY).
    void request(int application, bool on, bool hasFocus);
    // Ends text mode if it is active, and notifies the application (TEXT_MODE_WITHDRAWN). Call when a call needs the
    // dial pad, or another application gets the focus. Unless the user has caused this by a key press (keyPress.h),
    // they may be in the middle of a word, so this also calls onTyping().
    void withdraw();

    bool isHeld() const { return m_holder != 0; }  // an editor has the dial pad

    void onTyping();                                // the user has typed, and may continue within a second
    void stopTyping() { m_typingUntil = NO_WAIT; }  // the user has done something else: the next digits may dial
    bool isTyping() const { return !m_typingUntil.passed(); }  // returns true for a second after onTyping()

private:
    Outbox& m_outbox;
    int m_holder = 0;  // the application whose editor has the dial pad, or 0
    Deadline m_typingUntil = NO_WAIT;
};
