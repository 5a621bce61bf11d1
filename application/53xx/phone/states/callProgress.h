// Derives from the lamps of the buttons that a call has begun to ring, or was answered, held or ended, and updates the
// call states, the timers, the call log and the cursor. Call under the lock "Dsem".
//
// The server changes the two lamps of a button one after the other, so the phone waits briefly until both have settled.
#pragma once

#include <array>
#include <bitset>

#include "application/53xx/phone/callModel.h"
#include "core/messages/keyPress.h"
#include "core/timers/messageTimer.h"

class CallProgress {
public:
    // Handles the new rate of a lamp. Updates the state of the call immediately if it does not depend on the other
    // lamp, and otherwise in onLampsSettled().
    void LampProc(CCaFb& button, LampRate rate, LampKind kind);
    // Call when PhoneTimer::lampsSettled has expired. Ignores a timer that has since been cancelled or restarted.
    void onLampsSettled(int index);
    // Updates the states that are still waiting for onLampsSettled(), so call it before anything that depends on the
    // current states. Does not update a call whose status lamp is steady and whose select lamp is off: if the select
    // lamp comes on next, the call is at this phone, otherwise at another one.
    void updatePendingStates();
    void reset();  // stops waiting for lamps. Call when all calls are cleared

private:
    void CallStateUpdate(CCaFb& button);
    void discardUnrelatedKeyPress(const CCaFb& button);
    void updateSelectLamp(const CCaFb& button);
    void updateAppearance(CCaFb& button);

    void becomeIdle(CCaFb& button, LampState before);
    void becomeHeld(CCaFb& button, LampState before);
    void becomeAlerting(CCaFb& button, LampState before);
    void becomeActive(CCaFb& button, LampState before);
    void becomeInUseElsewhere(CCaFb& button, LampState before);
    void discardCall(CCaFb& button);

    CallModel& m_model = callModel();
    std::array<MessageTimer, TOTAL_BUTTONS> m_lampTimers;
    std::bitset<TOTAL_BUTTONS> m_updatePending;  // buttons whose state has not been updated since a lamp changed
    std::array<KeyPress::Clock::time_point, TOTAL_BUTTONS> m_lastChange;  // of each state
    int m_lastHeldCA = NO_BUTTON;  // the appearance whose select lamp went out last, if it was held then
    // The appearance whose ringing call was just answered: at another phone, unless its select lamp comes on.
    int m_justAnsweredCA = NO_BUTTON;
};

CallProgress& callProgress();

// Brings the home view to the front for a call on this appearance. `isEnabled`: the user's option for this event is on,
// otherwise nothing happens. Does nothing in native mode, if the home view does not list the appearance, or while the
// user edits a number or uses the browser to look up the destination of a transfer. With a small-office server, brings
// that server's screen to the front instead, regardless of `isEnabled`.
void bringHomeViewToFront(int index, bool isEnabled);
