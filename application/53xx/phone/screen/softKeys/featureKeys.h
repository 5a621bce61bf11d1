// The soft keys that the settings IDLEFEATURES, DIALFEATURES, RINGBKFEATURES and TALKFEATURES choose. A feature of the
// server must be on a button of the phone itself; only FEATURE_SEND_ALL_CALLS may also be on a module.
#pragma once

#include "application/53xx/phone/screen/softKeys/softKey.h"

// Answers the usual keys if no chosen key can be shown. `secondPage`: the user has pressed "More".
SoftKeys idleKeys(const PhoneSnapshot& snapshot, bool secondPage);
SoftKeys diallingKeys(const PhoneSnapshot& snapshot);  // answers the usual keys if no feature of the server is chosen
// The first chosen key while the other phone rings, and the first one while the user talks. They answer `usual` if
// there is none, in any other state, and if the server does not name the states of calls.
SoftKey ringBackKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey usual);
SoftKey talkKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey usual);

// Whether other settings allow these keys.
bool hasEmergencyKey();  // calls the emergency number
bool hasLightKey();      // switches the display's light off
bool hasTimerKey();      // shows or hides the duration of the call
