// The search line above the list of contacts, in which the user types the beginning of a name.
#pragma once

#include <string>

#include "core/timers/messageTimer.h"

class CScrollPanel;

class ContactSearch {
public:
    explicit ContactSearch(CScrollPanel& panel) : m_panel(panel) {}

    void start();  // shows an empty line; the dial pad now types into it, and no longer dials
    void stop();   // removes the line; the dial pad dials again
    bool isOn() const { return m_state != State::off; }  // also true while "No match found" is shown
    std::u16string text() const;

    // Call after each search. `found` is true if a name begins with the text. If none does, the user cannot add a
    // character, but can still change the last one by further taps on its key.
    void onSearchResult(bool found);
    bool hasMatch() const;  // the last result passed to onSearchResult()

    // Shows "No match found" instead of the line for one second. Then "tAddrBk" gets NO_MATCH_NOTICE_OVER, and calls
    // showLineAgain(). Returns false, without showing the notice, if it has already been shown for this text.
    bool showNoMatch();
    void showLineAgain();  // also call when the user presses a soft key; has no effect without that notice

private:
    enum class State { off, shown, noMatchShown };

    void showLine(const std::u16string& text);
    void hideLine();

    CScrollPanel& m_panel;
    State m_state = State::off;
    std::u16string m_textWithoutMatch;  // the text for which "No match found" was last shown
    MessageTimer m_noMatchTimer;
};
