// Short tones during a call. Only for "tAudio".
#pragma once

#include <optional>

// Plays the tone of a dialled digit to the user, but only off hook. `key` is its index in "0123456789*#"; std::nullopt
// stops the tone.
void playKeyTone(std::optional<int> key);
// Tells both parties that the call was answered automatically. Only on the wired headset or the speaker.
void playZipTone();
