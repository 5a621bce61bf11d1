// The line above the list into which the beginning of a name is typed.
#pragma once

#include <string>

#include "core/timers/messageTimer.h"

class CScrollPanel;

class ContactSearch {
public:
    explicit ContactSearch(CScrollPanel& panel) : m_panel(panel) {}

    void begin();  // with an empty text; the dial pad is its own from now on
    void end();
    bool isOn() const { return m_state != State::off; }
    std::u16string text() const;

    // Without a match the panel takes no further character, only another tap on the same key.
    void setMatch(bool found);
    bool hasMatch() const;

    // Says "No match found" for a moment, in place of the line. False: it has been said of this text.
    bool tellOfNoMatch();
    void showAgain();  // when the moment is over, or the user goes on

private:
    enum class State { off, shown, toldOfNoMatch };

    void showLine(const std::u16string& text);
    void hideLine();

    CScrollPanel& m_panel;
    State m_state = State::off;
    std::u16string m_textWithoutMatch;  // of which the user has been told
    MessageTimer m_noMatchTimer;
};
