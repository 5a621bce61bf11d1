// The soft keys that the settings IDLEFEATURES, DIALFEATURES, RINGBKFEATURES and TALKFEATURES configure. A feature of
// the server must be assigned to a button of the phone itself; only FEATURE_SEND_ALL_CALLS may also be on a module.
#pragma once

#include "application/53xx/phone/screen/softKeys/softKey.h"

// Returns the default keys if no configured key is available. `secondPage`: the user has pressed "More".
SoftKeys idleKeys(const PhoneSnapshot& snapshot, bool secondPage);
SoftKeys diallingKeys(const PhoneSnapshot& snapshot);  // the default keys if no feature of the server is configured
// Return the first available key that is configured for when the far end's phone is ringing, or for when the user is
// talking. They return `usual` if there is none, in any other state, and without native call states (callStates.h).
SoftKey ringBackKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey usual);
SoftKey talkKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey usual);

// Other settings enable these keys.
bool hasEmergencyKey();  // SoftKey::emergency
bool hasLightKey();      // SoftKey::lightOff
bool hasTimerKey();      // SoftKey::timer
