// The captions and soft keys for the selected call appearance, which depend on the state of its call.
#pragma once

#include <string>

#include "application/53xx/phone/screen/softKeys/softKey.h"

// The captions above the list, and the soft keys below it.
struct PageControls {
    std::u16string subTitle;  // such as "Call on Hold"
    std::u16string prompt;    // such as "Press Resume to talk."
    SoftKeys keys;
};

// `button`: the index of the appearance (buttonIndex.h).
// `secondPage`: the user has pressed "More" to see the other soft keys. Only some states have that key.
PageControls controlsForCall(const PhoneSnapshot& snapshot, int button, bool secondPage);
