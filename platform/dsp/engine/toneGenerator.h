// Makes the sound of melodies as sine waves. It can play several melodies at once.
#pragma once

#include <span>
#include <utility>

#include "platform/dsp/frame.h"
#include "platform/dsp/melody.h"

class ToneGenerator {
public:
    void play(std::span<const Melody> melodies, float gain);  // ends what was playing; a gain of 1 changes nothing
    void stop();
    bool isPlaying() const { return !m_voices.empty(); }

    Frame next();  // the next 10 ms of sound
    // The melodies have ended by themselves, and not by stop(). play() and stop() reset this.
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

        Melody m_notes;  // without notes of no duration
        bool m_repeats = false;
        size_t m_note = 0;
        int m_sample = 0;             // within the present note
        bool m_followsSound = false;  // there was no silence before the present note
        float m_phase = 0;            // of the sine, from 0 to 1
    };

    std::vector<Voice> m_voices;
    float m_gain = 1;
    bool m_hasEnded = false;
};
