// Presses the first button that has a feature. Unlike PressCAFB(), it only notifies the call server, and does not
// change the phone's own state. Call under the lock "Dsem" (callLock.h).
#pragma once

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"

// `feature` is a FeatureCode. Returns false if the phone has no such button.
inline bool pressFeature(int feature) {
    const int button = callModel().buttons.FindButtonByFeature(feature);
    if (button != NO_BUTTON)
        SendDCPbtn(button);
    return button != NO_BUTTON;
}
