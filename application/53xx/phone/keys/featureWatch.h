// Follows the buttons of enhanced call forwarding and of the directory. The caller holds the lock "Dsem".
//
// Enhanced call forwarding is programmed by dialling. Those digits make no call, so they must not get into the call
// log.
//
// With the directory button the user looks up names, which the top line shows. The phone then counts as in use, and the
// cursor goes to the user's call.
#pragma once

#include <atomic>

#include "application/53xx/phone/buttons/caFb.h"

class FeatureWatch {
public:
    void onPress(const CCaFb& button);         // the user has pressed this button
    void onLampChanged(const CCaFb& button);   // the status lamp of this button has changed
    void onStateChanged(const CCaFb& button);  // CCaFb::state() of this feature button has changed
    // Call it whenever the lamps of a button have changed. If an appearance begins to dial for call forwarding, this
    // keeps its digits out of the call log.
    void stopRecordingDigits();
    // The call on this appearance is over. If it has dialled for call forwarding, digits get into the call log again.
    void onCallEnd(int index);

    // True once after the directory button has lit: the caller must then send PHONE_IN_USE. Any task may call this,
    // without the lock.
    bool takeWakeFlag() { return m_wakes.exchange(false); }

private:
    void recordDigitsAgain();

    bool m_forwardingPending = false;  // the user is programming call forwarding
    int m_callForFeature = NO_BUTTON;  // the appearance that dials for call forwarding
    bool m_directoryPressed = false;
    bool m_directoryWasLit = false;
    std::atomic<bool> m_wakes{false};
};

FeatureWatch& featureWatch();
