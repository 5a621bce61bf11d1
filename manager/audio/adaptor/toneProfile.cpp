#include "manager/audio/adaptor/toneProfile.h"

#include <algorithm>

namespace {

constexpr int FADE_MS = 4;  // added to each note before a silence
constexpr int GAPS_PER_WARBLE = 4;

class Composer {
public:
    explicit Composer(int burstMs) : m_remainingMs(burstMs) {}

    // Returns false if the burst is full.
    bool add(const ToneStep& step) {
        do {
            if ((step.toneMs > 0 && !addTone(step.hertz, step.toneMs)) || (step.gapMs > 0 && !addGap(step.gapMs)))
                return false;
        } while (step.toneMs > 0 && step.gapMs > 0 && m_gaps < GAPS_PER_WARBLE);
        m_gaps %= GAPS_PER_WARBLE;
        return true;
    }

    Melody endWithRest(int restMs) {
        constexpr int MAX_NOTE_MS = 1000;
        if (restMs > 0 || isSounding())
            restMs -= fadeOut();
        for (; restMs > 0; restMs -= MAX_NOTE_MS)
            addSilence(std::min(restMs, MAX_NOTE_MS));
        return m_notes;
    }

private:
    bool isSounding() const { return !m_notes.empty() && m_notes.back().level & Note::STANDARD; }

    bool addTone(int hertz, int ms) {
        if (ms > m_remainingMs)
            return false;
        m_notes.push_back(Note::of(hertz, Note::STANDARD | (isSounding() ? 0 : Note::FIRST_OF_BURST), ms));
        m_remainingMs -= ms;
        return true;
    }

    bool addGap(int ms) {
        if (ms > m_remainingMs)
            return false;
        m_remainingMs -= fadeOut() + ms;
        addSilence(ms);
        ++m_gaps;
        return true;
    }

    void addSilence(int ms) {
        constexpr int ANY_PITCH = 250;  // a frequency of 0 would end the melody
        m_notes.push_back(Note::of(ANY_PITCH, Note::SILENT, ms));
    }

    // Returns by how many milliseconds this has extended the last note.
    int fadeOut() {
        if (m_notes.empty())
            return 0;
        m_notes.back().level |= Note::LAST_OF_BURST;
        m_notes.back().duration += FADE_MS / Note::MILLISECONDS_PER_UNIT;
        return FADE_MS;
    }

    Melody m_notes;
    int m_remainingMs;
    int m_gaps = 0;
};

}  // namespace

Melody melodyOf(const ToneProfile& profile) {
    Composer composer(profile.burstMs);
    for (size_t step = 0; composer.add(profile.steps[step]);)
        step = (step + 1) % profile.steps.size();
    return composer.endWithRest(profile.restMs);
}
