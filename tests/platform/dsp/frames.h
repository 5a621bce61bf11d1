// Between a test's sound and the DSP's frames.
#pragma once

#include <random>

#include "platform/dsp/frame.h"
#include "tools/sound/analysis.h"

inline Frame frameOf(SoundView sound, size_t number) {  // silence beyond its end
    Frame frame{};
    const SoundView rest = sound.subspan(std::min(sound.size(), number * FRAME_SAMPLES));
    std::copy_n(rest.begin(), std::min(rest.size(), FRAME_SAMPLES), frame.begin());
    return frame;
}

inline void append(Sound& sound, const Frame& frame) {
    sound.insert(sound.end(), frame.begin(), frame.end());
}

inline SoundView after(double seconds, SoundView sound) {
    return sound.subspan(static_cast<size_t>(seconds * DSP_RATE));
}

// Syllables of changing pitch with short pauses, which neither a coder nor a canceller takes for a tone.
inline Sound babble(double seconds) {
    std::mt19937 chance(7);
    Sound sound;
    while (sound.size() < static_cast<size_t>(seconds * DSP_RATE)) {
        const double pitch = std::uniform_real_distribution(110.0, 240.0)(chance);
        Sound syllable = sine(2.5, 0.2, 1000);  // its swell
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
