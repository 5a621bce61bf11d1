// The tones that the phone makes by itself, as notes for the DSP's tone generators.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/melody.h"

Melody feedbackMelody(FeedbackTone tone);
Melody onCallMelody(OnCallTone tone);
Melody ringMelody(ClassicRingStyle style, int alertType);  // one ring; empty unless 58 to 91 (audioAdaptor.h)

// Each answers two melodies, which must sound together. `digitIndex`: 2 for "0" to 11 for "9", 12 for "*", 13 for "#";
// for any other the result is empty. `level`: the peak of each of the two tones, of 32767.
std::vector<Melody> keyMelodies(int digitIndex, uint16_t level);
std::vector<Melody> headsetMelodies(HeadsetTone tone);
