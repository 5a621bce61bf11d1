// Makes test tones, and looks for them in recorded sound. All sound has the DSP's rate.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/dsp/frame.h"

using Sound = std::vector<int16_t>;
using SoundView = std::span<const int16_t>;

Frame frameOf(SoundView sound, size_t number);  // from 0; silence after the end
void append(Sound& sound, const Frame& frame);
Sound sine(double hertz, double seconds, double peak = 8000);

// The peak of a tone of this frequency, on the scale of the samples, where it is loudest for 20 ms. A tone that is
// 100 Hz or more away does not count.
double peakAt(SoundView sound, double hertz);
int loudestSample(SoundView sound);  // without its sign
double power(SoundView sound);       // the mean of the squared samples
// The seconds before the sound first exceeds faint noise and a quarter of its greatest loudness. None: it never does.
std::optional<double> onset(SoundView sound);
std::string keysIn(SoundView sound);  // the dialled keys whose tones (DTMF) the sound holds
