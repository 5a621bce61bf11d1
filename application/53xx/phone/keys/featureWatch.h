// Handles side effects of two features. The caller holds the lock "Dsem".
//
// Enhanced call forwarding is configured by dialling. These digits do not make a call, so they must not be logged.
//
// The directory button looks up names, which are shown in the top line. When its lamp comes on, the phone is treated as
// in use. When the user has pressed the button, the cursor moves to the user's call.
#pragma once

#include <atomic>

#include "application/53xx/phone/buttons/caFb.h"

class FeatureWatch {
public:
    void onPress(const CCaFb& button);         // the user has pressed this button
    void onLampChanged(const CCaFb& button);   // the status lamp of this button has changed
    void onStateChanged(const CCaFb& button);  // CCaFb::state() of this feature button has changed
    // Call when the lamps of any button have changed. If an appearance has started dialling for call forwarding, its
    // digits are no longer logged.
    void stopRecordingDigits();
    // The call on this appearance has ended. If it dialled for call forwarding, digits are logged again.
    void onCallEnd(int index);

    // Returns true once after the directory button has lit up: the caller must then send PHONE_IN_USE. Thread-safe,
    // without the lock.
    bool takeWakeFlag() { return m_wakes.exchange(false); }

private:
    void recordDigitsAgain();

    bool m_forwardingPending = false;  // the user is configuring call forwarding
    int m_callForFeature = NO_BUTTON;  // the appearance that dials for call forwarding
    bool m_directoryPressed = false;
    bool m_directoryWasLit = false;
    std::atomic<bool> m_wakes{false};
};

FeatureWatch& featureWatch();
