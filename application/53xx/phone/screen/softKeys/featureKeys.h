// The soft keys that the administrator chooses by feature codes, in the settings IDLEFEATURES, DIALFEATURES,
// RINGBKFEATURES and TALKFEATURES. A feature counts only if the phone has a button for it.
#pragma once

#include "application/53xx/phone/screen/softKeys/softKey.h"

SoftKeys idleKeys(const PhoneFacts& facts, bool secondPage);
SoftKeys diallingKeys(const PhoneFacts& facts);
// The chosen key while the other phone rings, and the one while the user talks. They answer `usual` if none is chosen,
// in any other state, and if the server does not name the states of calls.
SoftKey ringBackKey(const PhoneFacts& facts, const ButtonFacts& call, SoftKey usual);
SoftKey talkKey(const PhoneFacts& facts, const ButtonFacts& call, SoftKey usual);

// Whether the settings want these keys.
bool hasEmergencyKey();
bool hasLightKey();
bool hasTimerKey();
