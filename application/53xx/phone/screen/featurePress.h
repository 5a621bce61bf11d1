// Presses the first button of a feature towards the server. Under "Dsem".
#pragma once

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"

// False: the phone has no such button.
inline bool pressFeature(int feature) {
    const int button = callModel().buttons.FindButtonByFeature(feature);
    if (button != NO_BUTTON)
        SendDCPbtn(button);
    return button != NO_BUTTON;
}
