// The tones that the phone makes by itself.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/melody.h"

Melody feedbackMelody(FeedbackTone tone);
Melody onCallMelody(OnCallTone tone);
Melody ringMelody(ClassicRingStyle style, int alertType);  // empty for an unknown type

// Two that sound together.
std::vector<Melody> keyMelodies(int digitIndex, uint16_t level);  // none for an unknown key
std::vector<Melody> headsetMelodies(HeadsetTone tone);
