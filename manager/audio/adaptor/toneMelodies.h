// The tones that the phone generates, as notes for the DSP's tone generators.
#pragma once

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/melody.h"

Melody feedbackMelody(FeedbackTone tone);
Melody onCallMelody(OnCallTone tone);
// Returns one ring, or an empty melody if the type is not 58 to 91 (audioAdaptor.h).
Melody ringMelody(ClassicRingStyle style, int alertType);

// Return two melodies to be played at the same time. `digitIndex` is 2 for "0" to 11 for "9", 12 for "*" and 13 for
// "#"; for any other value the result is empty. `level` is the peak of each of the two tones, at most 32767.
std::vector<Melody> dtmfMelodies(int digitIndex, uint16_t level);
std::vector<Melody> headsetMelodies(HeadsetTone tone);
