// The soft keys that the settings IDLEFEATURES, DIALFEATURES, RINGBKFEATURES and TALKFEATURES configure. A feature of
// the server must be assigned to a button of the phone itself; only FEATURE_SEND_ALL_CALLS may also be on a module.
#pragma once

#include "application/53xx/phone/screen/softKeys/softKey.h"

// Returns the default keys if no configured key is available. `secondPage`: the user has pressed "More".
SoftKeys idleKeys(const PhoneSnapshot& snapshot, bool secondPage);
SoftKeys diallingKeys(const PhoneSnapshot& snapshot);  // the default keys if no feature of the server is configured
// Each returns the first available key of its setting: RINGBKFEATURES while the far end's phone is ringing,
// TALKFEATURES while the user is talking. Returns `defaultKey` if there is none, if the call is in another state, and
// without native call states (callStates.h).
SoftKey ringBackKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey defaultKey);
SoftKey talkKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey defaultKey);

// Other settings enable these keys.
bool hasEmergencyKey();  // SoftKey::emergency
bool hasLightKey();      // SoftKey::lightOff
bool hasTimerKey();      // SoftKey::timer
