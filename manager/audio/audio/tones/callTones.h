// The short tones of a call. For "tAudio" alone.
#pragma once

#include <optional>

void playKeyTone(std::optional<int> key);  // its place in "0123456789*#", while off hook; none ends the tone
void playZipTone();                        // announces a call that is answered unasked, on headset or speaker
