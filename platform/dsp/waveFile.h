// RIFF/WAVE files with 16-bit mono samples.
#pragma once

#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

struct WaveSound {
    std::vector<int16_t> samples;  // converted to DSP_RATE (frame.h)
    std::string error;             // why the file cannot be used; empty if it can
};
WaveSound readWaveFile(OctetView file);

std::string waveFileOf(std::span<const int16_t> samples);  // `samples` are at DSP_RATE
