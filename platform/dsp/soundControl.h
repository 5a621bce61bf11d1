// The board's sound-control library: the controls of the codec chip, and PCM streams into the DSP.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

// The speaker plays ringing and clicks only while this control has the value "1". It always plays the voice. All other
// controls are only stored.
inline constexpr std::string_view SPEAKER_AMPLIFIER = "DCLASS_EN";
void dvf99_snd_ctl_write(std::string_view control, std::string_view value);
std::string dvf99_snd_ctl_read(std::string_view control);  // the last value, or an empty one

// Streams of 16-bit samples at 16 kHz.
enum class PcmStream {
    wave,      // ringtones from wave files, on the speaker
    greeting,  // to the far end of the call, and to the user
    playback,  // to the user only; used by soundDevice.h
};
void alsa_open(PcmStream stream);
// Queues the samples, and blocks while 40 ms or more are queued, which paces a player that writes continuously. Returns
// false if the stream is not open, or the calling task has been told to stop.
bool alsa_write(PcmStream stream, std::span<const int16_t> samples);
// Blocks until everything has been played. Returns false if the calling task has been told to stop.
bool alsa_drain(PcmStream stream);
void alsa_close(PcmStream stream);  // queued samples are still played
