// Moves the cursor of the home view to the call that needs attention. Each rule gets the appearance that has changed.
#pragma once

#include <optional>

#include "application/53xx/phone/screen/lists/buttonList.h"

class CallCursor {
public:
    CallCursor(ButtonList& calls, const PhoneFacts& facts) : m_calls(calls), m_facts(facts) {}

    void SelectCALine(int button);  // on the page that shows the most important other calls
    void ScrollToCA(int button);    // the same, unless it is selected already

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
    int longestWaiting(bool (ButtonFacts::*isInState)() const) const;  // NO_BUTTON when none waits

    ButtonList& m_calls;
    const PhoneFacts& m_facts;
    int m_remembered = NO_BUTTON;
    std::optional<int> m_droppedAt;
};
