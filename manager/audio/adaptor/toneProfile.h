// Describes a tone by its cadence, a burst of sound and then a rest, and converts it to notes.
#pragma once

#include "platform/dsp/melody.h"

// A tone, then a gap; either may be 0 ms long. A step with both is a warble, which is played four times, minus one for
// each step since the last warble that has only a gap.
struct ToneStep {
    int hertz = 0;
    int toneMs = 0;
    int gapMs = 0;
};

struct ToneProfile {
    std::vector<ToneStep> steps;  // repeated in order until the burst is full
    int burstMs;                  // a tone or gap that no longer fits ends the burst early
    int restMs = 0;               // the silence after the burst
};

Melody melodyOf(const ToneProfile& profile);
