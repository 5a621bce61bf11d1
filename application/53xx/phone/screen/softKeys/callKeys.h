// What the screen offers for the call appearance under the cursor, by the state of its call.
#pragma once

#include <string>

#include "application/53xx/phone/screen/softKeys/softKey.h"

struct Offer {
    std::u16string subTitle;
    std::u16string prompt;
    SoftKeys keys;
};

// Some states have a second page behind a "More" key of their own.
Offer offerForCall(const PhoneFacts& facts, int button, bool secondPage);
