// Sound for tests of the DSP.
#pragma once

#include <random>

#include "tools/sound/analysis.h"

inline SoundView after(double seconds, SoundView sound) {
    return sound.subspan(static_cast<size_t>(seconds * DSP_RATE));
}

// Returns a sound like speech: syllables of changing pitch with short pauses. Coders and echo cancellers handle a plain
// tone differently.
inline Sound babble(double seconds) {
    std::mt19937 chance(7);
    Sound sound;
    while (sound.size() < static_cast<size_t>(seconds * DSP_RATE)) {
        const double pitch = std::uniform_real_distribution(110.0, 240.0)(chance);
        Sound syllable = sine(2.5, 0.2, 1000);  // the envelope
        std::vector<double> voice(syllable.size());
        for (int overtone = 1; overtone < 12; ++overtone)
            std::ranges::transform(voice, sine(pitch * overtone, 0.2, 3000.0 / overtone), voice.begin(), std::plus());
        for (size_t i = 0; i < syllable.size(); ++i)
            sound.push_back(
                saturated(syllable[i] / 1000.0 * (voice[i] + std::normal_distribution(0.0, 150.0)(chance))));
        sound.resize(sound.size() + chance() % 4000);
    }
    return sound;
}
