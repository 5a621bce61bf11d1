// The board's sound-control library: the switches of the codec chip, and two streams of wave sound into the DSP.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

// At "1" rings, clicks and the wave stream reach the speaker, whatever the path. The other controls are only stored.
inline constexpr std::string_view SPEAKER_AMPLIFIER = "DCLASS_EN";
void dvf99_snd_ctl_write(std::string_view control, std::string_view value);
std::string dvf99_snd_ctl_read(std::string_view control);

// 16-bit samples at 16 kHz.
enum class PcmStream { wave, greeting, playback };  // the last is that of soundDevice.h
void alsa_open(PcmStream stream);
// Waits while 40 ms are queued, which makes it the player's clock. False when the stream is not open, and when the
// calling task is asked to end.
bool alsa_write(PcmStream stream, std::span<const int16_t> samples);
bool alsa_drain(PcmStream stream);  // until all that was written has been played
void alsa_close(PcmStream stream);  // what is queued plays out
