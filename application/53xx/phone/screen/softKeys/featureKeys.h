// The soft keys that the administrator chooses by feature code: IDLEFEATURES, DIALFEATURES, RINGBKFEATURES and
// TALKFEATURES. A feature counts only where the phone has a button for it.
#pragma once

#include "application/53xx/phone/screen/softKeys/softKey.h"

SoftKeys idleKeys(const PhoneFacts& facts, bool secondPage);
SoftKeys diallingKeys(const PhoneFacts& facts);
// In place of the usual key while the far end rings, and while it talks.
SoftKey ringBackKey(const PhoneFacts& facts, const ButtonFacts& call, SoftKey usual);
SoftKey talkKey(const PhoneFacts& facts, const ButtonFacts& call, SoftKey usual);

bool hasEmergencyKey();
bool hasLightKey();
bool hasTimerKey();
