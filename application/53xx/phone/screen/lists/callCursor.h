// Moves the cursor of the home view to the call that needs attention. CPhoneScreen says when to call which rule.
#pragma once

#include <optional>

#include "application/53xx/phone/screen/lists/buttonList.h"

class CallCursor {
public:
    CallCursor(ButtonList& calls, const PhoneFacts& facts) : m_calls(calls), m_facts(facts) {}

    // Selects this button, and turns to the page with it that also shows the most important of the other calls.
    void SelectCALine(int button);
    void ScrollToCA(int button);  // the same, but does nothing if the button is selected already

    void SelectChangedCA(int button);
    void SelectAfterSelectedChange(int button);
    void SelectNewCall(int button);
    void SelectAfterRelease(int button);
    void SelectCA(int button);
    void SelectCurrentCA(int button);
    void SelectHeldOnIdle(int button);
    void SelectHeldCA(int held);
    int SelectRememberedCA();
    void noteDropKey() { m_droppedAt = m_facts.seconds; }

private:
    bool isSelected(int button) const { return button == m_calls.selectedButton(); }
    // Of the calls in that state, the one that has waited longest for the user; or NO_BUTTON.
    int longestWaiting(bool (ButtonFacts::*isInState)() const) const;

    ButtonList& m_calls;
    const PhoneFacts& m_facts;
    int m_remembered = NO_BUTTON;    // the appearance with the call that was last in use
    std::optional<int> m_droppedAt;  // PhoneFacts::seconds when the user pressed "Drop"
};
