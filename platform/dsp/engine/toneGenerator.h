// Plays melodies as sine waves, several at once.
#pragma once

#include <span>
#include <utility>

#include "platform/dsp/frame.h"
#include "platform/dsp/melody.h"

class ToneGenerator {
public:
    void play(std::span<const Melody> melodies, float gain);  // stops what was playing; `gain` is linear
    void stop();
    bool isPlaying() const { return !m_voices.empty(); }

    Frame next();  // the next 10 ms of audio
    // Returns true if the melodies were played to their end, not stopped. Reset by play() and stop().
    bool hasEnded() const { return m_hasEnded; }
    bool takeEnd() { return std::exchange(m_hasEnded, false); }  // returns hasEnded(), and resets it

private:
    class Voice {
    public:
        explicit Voice(const Melody& melody);
        bool isOver() const { return m_note == m_notes.size(); }
        float nextSample();

    private:
        float envelope() const;

        Melody m_notes;  // without those of zero duration
        bool m_repeats = false;
        size_t m_note = 0;
        int m_sample = 0;             // within the current note
        bool m_followsSound = false;  // the current note does not follow silence
        float m_phase = 0;            // of the sine, from 0 to 1
    };

    std::vector<Voice> m_voices;
    float m_gain = 1;
    bool m_hasEnded = false;
};
