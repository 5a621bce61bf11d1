// A tone as a cadence: a burst that goes through its steps again and again for its time, and a rest.
#pragma once

#include "platform/dsp/melody.h"

// A tone, a gap, or with both a warble: tone and gap take turns until four gaps have passed since the last warble.
struct ToneStep {
    int hertz = 0;
    int toneMs = 0;
    int gapMs = 0;
};

struct ToneProfile {
    std::vector<ToneStep> steps;
    int burstMs;  // it ends before the first note that does not fit
    int restMs = 0;
};

Melody melodyOf(const ToneProfile& profile);
