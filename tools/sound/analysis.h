// Generates test tones, and detects them in recorded audio. All audio has the DSP's sample rate.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/dsp/frame.h"

using Sound = std::vector<int16_t>;
using SoundView = std::span<const int16_t>;

Frame frameOf(SoundView sound, size_t number);  // numbered from 0; padded with silence
void append(Sound& sound, const Frame& frame);
Sound sine(double hertz, double seconds, double peak = 8000);

// Returns the peak amplitude of a tone of this frequency, in the 20 ms in which it is loudest. Ignores tones that are
// 100 Hz or more away.
double peakAt(SoundView sound, double hertz);
int loudestSample(SoundView sound);  // returns the greatest absolute value
double power(SoundView sound);       // the mean of the squared samples
// Returns the time in seconds until the sound first exceeds both faint noise and a quarter of its peak, or std::nullopt
// if it never does.
std::optional<double> onset(SoundView sound);
std::string keysIn(SoundView sound);  // returns the keys whose DTMF tones are in the sound
