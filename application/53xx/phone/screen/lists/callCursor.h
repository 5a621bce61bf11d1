// Moves the cursor of the home view to the call that needs the user's attention. Call it through CPhoneScreen.
//
// The select lamp of a call appearance is lit while the user is on it (buttonLamps.h).
#pragma once

#include <optional>

#include "application/53xx/phone/screen/lists/buttonList.h"

class CallCursor {
public:
    CallCursor(ButtonList& calls, const PhoneSnapshot& snapshot) : m_calls(calls), m_snapshot(snapshot) {}

    // Selects this button if it is listed. A list of one column scrolls to show the most important other calls, too.
    void SelectCALine(int button);
    void ScrollToCA(int button);  // the same, but does nothing if the button is already selected

    // Call each of these after the event in its comment, where `button` is the call appearance concerned. The cursor
    // moves to the call that now needs the user's attention most, or stays.
    void SelectChangedCA(int button);            // its select lamp has come on: it is PhoneSnapshot::current
    void SelectAfterSelectedChange(int button);  // its select lamp has gone out
    void SelectNewCall(int button);              // its call has begun to ring
    void SelectAfterRelease(int button);         // its ringing call has ended, was answered elsewhere or is ignored
    void SelectCA(int button);                   // its ringing call was answered at this phone
    void SelectCurrentCA(int button);            // its held call has ended
    void SelectHeldOnIdle(int button);           // its active call has ended
    // The user has pressed "Drop": if a select lamp goes out within a second, the cursor stays.
    void onDropKey() { m_droppedAt = m_snapshot.seconds; }

    // With the setting CALLAPPRSELMODE 1, a ringing call does not keep the cursor. So when a call has begun to ring,
    // call one of these after SelectNewCall():
    // - SelectRememberedCA() if the user has an active call. It selects that call's appearance, or else the one that it
    //   selected last, and returns it, or NO_BUTTON.
    // - SelectHeldCA() if there is no active call, but the user has just put one on hold. It selects that call's
    //   appearance, `held`, if the call is still on hold.
    int SelectRememberedCA();
    void SelectHeldCA(int held);

private:
    bool isSelected(int button) const { return button == m_calls.selectedButton(); }
    // Returns the call in that state that has been waiting longest for the user, or NO_BUTTON.
    int longestWaiting(bool (ButtonSnapshot::*isInState)() const) const;

    ButtonList& m_calls;
    const PhoneSnapshot& m_snapshot;
    int m_remembered = NO_BUTTON;    // what SelectRememberedCA() selected last
    std::optional<int> m_droppedAt;  // PhoneSnapshot::seconds when the user pressed "Drop"
};
