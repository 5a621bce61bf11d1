// Follows the lamps of the buttons: when they have settled, a call has begun to ring, been answered, held or ended, and
// the table of states, the timers, the log and the cursor hear of it. Under "Dsem".
#pragma once

#include <array>
#include <bitset>

#include "application/53xx/phone/callModel.h"
#include "core/messages/keyPress.h"
#include "core/timers/messageTimer.h"

class CallProgress {
public:
    void LampProc(CCaFb& button, LampRate rate, LampKind kind);
    void endSettling(int index);  // by its timer
    void settleNow();             // for what cannot be understood while a lamp still waits for its partner
    void reset();

private:
    void CallStateUpdate(CCaFb& button);
    void noteWhoseDoing(const CCaFb& button);
    void followSelectLamp(const CCaFb& button);
    void followAppearance(CCaFb& button);

    void becomeIdle(CCaFb& button, LampState before);
    void becomeHeld(CCaFb& button, LampState before);
    void becomeAlerting(CCaFb& button, LampState before);
    void becomeActive(CCaFb& button, LampState before);
    void becomeInUseElsewhere(CCaFb& button, LampState before);
    void forgetCall(CCaFb& button);

    CallModel& m_model = callModel();
    std::array<MessageTimer, NATIVE_BUTTON + 1> m_settling;
    std::bitset<NATIVE_BUTTON + 1> m_unsettled;  // a timer no longer runs while "tPhone" still waits for the lock
    std::array<KeyPress::Clock::time_point, NATIVE_BUTTON + 1> m_changed;
    int m_heldCASel = NO_BUTTON;     // the held appearance that has lost its select lamp last
    int m_justAnswered = NO_BUTTON;  // with the status lamp first: its select lamp may still come
};

CallProgress& callProgress();

// Shows the calls if the option says so, or the small-office server's own screen.
void bringForwardFor(int index, bool optionIsOn);
