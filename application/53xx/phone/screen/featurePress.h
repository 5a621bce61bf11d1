// Tells the call server that the first button with a feature is pressed. Unlike PressCAFB() it changes nothing at the
// phone itself. The caller holds the lock "Dsem" (callLock.h).
#pragma once

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"

// `feature` is a FeatureCode. False: the phone has no such button.
inline bool pressFeature(int feature) {
    const int button = callModel().buttons.FindButtonByFeature(feature);
    if (button != NO_BUTTON)
        SendDCPbtn(button);
    return button != NO_BUTTON;
}
