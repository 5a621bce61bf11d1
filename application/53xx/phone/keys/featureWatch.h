// Two features whose course the phone must follow from the press to the lamp. Under "Dsem".
//
// Enhanced call forward is programmed by dialling, and those digits are no call. The directory button shows its
// answer on the display, which the user must be able to see.
#pragma once

#include <atomic>

#include "application/53xx/phone/buttons/caFb.h"

class FeatureWatch {
public:
    void notePress(const CCaFb& button);
    void noteLamp(const CCaFb& button);
    void followFeature(const CCaFb& button);  // its state has changed
    void suspendLogging();                    // as soon as an appearance is dialling for the feature
    void endCall(int index);

    bool takeWakeFlag() { return m_wakes.exchange(false); }  // from any task, without the lock

private:
    void resumeLogging();

    bool m_forwardingPending = false;
    int m_suspendedCA = NO_BUTTON;
    bool m_directoryPressed = false;
    bool m_directoryWasLit = false;
    std::atomic<bool> m_wakes{false};
};

FeatureWatch& featureWatch();
