// RIFF/WAVE files of 16-bit samples in one channel.
#pragma once

#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

struct WaveSound {
    std::vector<int16_t> samples;  // at the DSP's rate, whatever the file's
    std::string refusal;           // why the file is not taken; empty if it is
};
WaveSound readWaveFile(OctetView file);

std::string waveFileOf(std::span<const int16_t> samples);  // of the DSP's rate, with a header of 44 octets
