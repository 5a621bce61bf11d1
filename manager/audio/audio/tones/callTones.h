// The short tones of a call. Only "tAudio" may call.
#pragma once

#include <optional>

// Plays the user the tone of a dialled digit, only off hook. `key` is its place in "0123456789*#"; none ends the tone.
void playKeyTone(std::optional<int> key);
void playZipTone();  // tells both ends that a call is answered automatically; only on the wired headset or the speaker
