// Describes a tone by its rhythm, and makes the notes from it: one burst of sound, then a rest.
#pragma once

#include "platform/dsp/melody.h"

// A tone, then a gap; either may be 0 ms long. A step with both is a warble: it sounds four times, or less often after
// lone gaps, so that the number of gaps in the burst becomes a multiple of four.
struct ToneStep {
    int hertz = 0;
    int toneMs = 0;
    int gapMs = 0;
};

struct ToneProfile {
    std::vector<ToneStep> steps;  // repeated from the first until the burst is full
    int burstMs;                  // a tone or gap that no longer fits ends the burst early
    int restMs = 0;               // the silence after the burst
};

Melody melodyOf(const ToneProfile& profile);
