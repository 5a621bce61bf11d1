// Makes test tones and finds them again, in sound at the DSP's rate.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/dsp/frame.h"

using Sound = std::vector<int16_t>;
using SoundView = std::span<const int16_t>;

Frame frameOf(SoundView sound, size_t number);  // silence beyond its end
void append(Sound& sound, const Frame& frame);
Sound sine(double hertz, double seconds, double peak = 8000);

// The peak of that tone where it is strongest for 20 ms. Tones 100 Hz and more away do not count.
double peakAt(SoundView sound, double hertz);
int loudestSample(SoundView sound);
double power(SoundView sound);                 // the mean of the squares
std::optional<double> onset(SoundView sound);  // the seconds until it first stands out from silence
std::string keysIn(SoundView sound);           // as a detector of DTMF hears them
