// The search line above the list of contacts, into which the user types the beginning of a name.
#pragma once

#include <string>

#include "core/timers/messageTimer.h"

class CScrollPanel;

class ContactSearch {
public:
    explicit ContactSearch(CScrollPanel& panel) : m_panel(panel) {}

    void start();  // shows the line with an empty text; the dial pad now types into it, and no longer dials
    void stop();   // removes the line; the dial pad dials again
    bool isOn() const { return m_state != State::off; }  // true also while "No match found" shows
    std::u16string text() const;

    // Call it after each search. `found`: a name begins with the text. If none does, the user cannot add a character,
    // but can still change the character typed last, by further taps on its key.
    void onSearchResult(bool found);
    bool hasMatch() const;  // what onSearchResult() was last told

    // Shows "No match found" in place of the line. One second later the contacts' task gets NO_MATCH_NOTICE_OVER, and
    // calls showLineAgain(). False: the notice has been shown for this text already, and nothing happens.
    bool showNoMatch();
    void showLineAgain();  // call it also when the user presses a soft key; has no effect without that notice

private:
    enum class State { off, shown, noMatchShown };

    void showLine(const std::u16string& text);
    void hideLine();

    CScrollPanel& m_panel;
    State m_state = State::off;
    std::u16string m_textWithoutMatch;  // the text for which "No match found" was last shown
    MessageTimer m_noMatchTimer;
};
