// Moves the cursor of the home view to the call that needs attention.
#pragma once

#include <optional>

#include "application/53xx/phone/screen/lists/buttonList.h"

class CallCursor {
public:
    CallCursor(ButtonList& calls, const PhoneSnapshot& snapshot) : m_calls(calls), m_snapshot(snapshot) {}

    // Selects this button if it is listed. A list of one column scrolls so that the most important other calls show,
    // too.
    void SelectCALine(int button);
    void ScrollToCA(int button);  // does nothing if the button is selected already, otherwise SelectCALine()

    // Call each function when the event in its comment has happened to the appearance `button`. The cursor then moves
    // to the call that needs the user's attention most, or stays.
    void SelectChangedCA(int button);            // its select lamp has come on: it is PhoneSnapshot::current
    void SelectAfterSelectedChange(int button);  // its select lamp has gone out
    void SelectNewCall(int button);              // it has begun to ring
    void SelectAfterRelease(int button);         // it rang, but has ended, was answered elsewhere or is ignored
    void SelectCA(int button);                   // it was answered
    void SelectCurrentCA(int button);            // it is idle, and was on hold before
    void SelectHeldOnIdle(int button);           // it is idle, and was in use here before

    void SelectHeldCA(int held);  // selects this appearance if its call is on hold
    // Selects the call in use, or else the one that this function has last selected. Returns its button, or NO_BUTTON.
    int SelectRememberedCA();
    // The user has pressed "Drop": if a select lamp goes out within a second, the cursor stays.
    void onDropKey() { m_droppedAt = m_snapshot.seconds; }

private:
    bool isSelected(int button) const { return button == m_calls.selectedButton(); }
    // Of the calls in that state, the one that has waited longest for the user; or NO_BUTTON.
    int longestWaiting(bool (ButtonSnapshot::*isInState)() const) const;

    ButtonList& m_calls;
    const PhoneSnapshot& m_snapshot;
    int m_remembered = NO_BUTTON;    // what SelectRememberedCA() has last selected
    std::optional<int> m_droppedAt;  // PhoneSnapshot::seconds when the user pressed "Drop"
};
