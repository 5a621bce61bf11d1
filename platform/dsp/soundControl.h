// The board's sound-control library: the switches of the codec chip, and streams of wave sound into the DSP.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

// Rings and clicks are heard on the speaker only while this control has the value "1". The voice does not depend on it.
// All other controls are only stored.
inline constexpr std::string_view SPEAKER_AMPLIFIER = "DCLASS_EN";
void dvf99_snd_ctl_write(std::string_view control, std::string_view value);
std::string dvf99_snd_ctl_read(std::string_view control);  // the value last written; empty if there was none

// Streams of 16-bit samples at 16 kHz.
enum class PcmStream {
    wave,      // rings by wave files, on the speaker
    greeting,  // to the far end of the call, and to the user
    playback,  // to the user alone; soundDevice.h uses it
};
void alsa_open(PcmStream stream);
// Queues the samples, and waits while more than 40 ms are queued: a player that writes without a pause keeps time by
// this. False: the stream is not open, or the calling task has been asked to end.
bool alsa_write(PcmStream stream, std::span<const int16_t> samples);
bool alsa_drain(PcmStream stream);  // waits until everything has been played; false: the calling task is to end
void alsa_close(PcmStream stream);  // what is queued is still played
