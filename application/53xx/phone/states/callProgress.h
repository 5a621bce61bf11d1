// Concludes from the lamps of the buttons that a call has begun to ring, or was answered, held or ended, and tells the
// table of call states, the timers, the call log and the cursor. The caller holds the lock "Dsem".
//
// The server changes the two lamps of a button one after the other. So the phone waits for a moment until both have
// settled.
#pragma once

#include <array>
#include <bitset>

#include "application/53xx/phone/callModel.h"
#include "core/messages/keyPress.h"
#include "core/timers/messageTimer.h"

class CallProgress {
public:
    // Takes the new rate of a lamp. The state of the call follows at once if the other lamp cannot change it, else by
    // endSettling().
    void LampProc(CCaFb& button, LampRate rate, LampKind kind);
    void endSettling(int index);  // at PhoneTimer::lampsSettled: works out the call's state. Earlier it does nothing
    // Works out the states of the calls at once, except where a steady status lamp still waits for its select lamp.
    // Call it before anything that depends on the present state of the calls.
    void settleNow();
    void reset();  // waits for no lamp any more. Call it when all calls are forgotten

private:
    void CallStateUpdate(CCaFb& button);
    void updateCausingKey(const CCaFb& button);
    void updateSelectLamp(const CCaFb& button);
    void updateAppearance(CCaFb& button);

    void becomeIdle(CCaFb& button, LampState before);
    void becomeHeld(CCaFb& button, LampState before);
    void becomeAlerting(CCaFb& button, LampState before);
    void becomeActive(CCaFb& button, LampState before);
    void becomeInUseElsewhere(CCaFb& button, LampState before);
    void discardCall(CCaFb& button);

    CallModel& m_model = callModel();
    std::array<MessageTimer, NATIVE_BUTTON + 1> m_settling;
    std::bitset<NATIVE_BUTTON + 1> m_unsettled;  // its lamps may still change, even if the timer has just ended
    std::array<KeyPress::Clock::time_point, NATIVE_BUTTON + 1> m_changed;  // when the state of each last changed
    int m_lastHeldCA = NO_BUTTON;  // the appearance whose select lamp went out last, if it was held then
    // The appearance on which somebody has just answered a ringing call: this user, if its select lamp comes on.
    int m_justAnswered = NO_BUTTON;
};

CallProgress& callProgress();

// Brings the home view to the display for a call on this appearance, if the user's option for it is on. Nothing happens
// in native mode, if the home view does not list the appearance, or while the user edits a number or looks up in the
// browser whom to transfer a call to. With a small-office server, that server's own screen comes in any case.
void bringForwardFor(int index, bool optionIsOn);
