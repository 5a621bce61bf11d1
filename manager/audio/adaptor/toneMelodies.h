// The tones that the phone makes by itself, as notes for the DSP's tone generators.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/melody.h"

Melody feedbackMelody(FeedbackTone tone);
Melody onCallMelody(OnCallTone tone);
Melody ringMelody(ClassicRingStyle style, int alertType);  // 58 to 91; empty for any other type

// Each answers two melodies, which must sound together. `level` is the peak of each of the two tones.
std::vector<Melody> keyMelodies(int digitIndex, uint16_t level);  // 2 to 13 for "0123456789*#"; else none
std::vector<Melody> headsetMelodies(HeadsetTone tone);
