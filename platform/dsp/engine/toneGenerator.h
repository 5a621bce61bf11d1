// Plays melodies as sines, several at once.
#pragma once

#include <span>
#include <utility>

#include "platform/dsp/frame.h"
#include "platform/dsp/melody.h"

class ToneGenerator {
public:
    void play(std::span<const Melody> melodies, float gain);
    void stop();
    bool isPlaying() const { return !m_voices.empty(); }

    Frame next();
    // Whether it has run out by itself. Playing and stopping withdraw that.
    bool hasEnded() const { return m_hasEnded; }
    bool takeEnd() { return std::exchange(m_hasEnded, false); }

private:
    class Voice {
    public:
        explicit Voice(const Melody& melody);
        bool isOver() const { return m_note == m_notes.size(); }
        float nextSample();

    private:
        float envelope() const;

        Melody m_notes;  // each with a duration
        bool m_repeats = false;
        size_t m_note = 0;
        int m_sample = 0;  // within the note
        bool m_followsSound = false;
        float m_phase = 0;  // in turns
    };

    std::vector<Voice> m_voices;
    float m_gain = 1;
    bool m_hasEnded = false;
};
