/*
 * Turns melodies into samples, with one Voice for each melody. next() adds up the voices sample by
 * sample, applies the common gain and saturates the sum. A Voice steps through its notes by
 * counting samples, and either wraps around or is over after the last one. Voices that are over
 * are removed after each frame, and when none is left the melodies count as ended.
 */
#include "platform/dsp/engine/toneGenerator.h"

#include <cmath>
#include <numbers>

namespace {

constexpr int SAMPLES_PER_UNIT = DSP_RATE / 1000 * Note::MILLISECONDS_PER_UNIT;

float peakOf(const Note& note) {
    constexpr float STANDARD_PEAK = 4096;  // the value of STANDARD would be far too loud in a headset
    // The burst flags are masked out first, as they say nothing about loudness.
    switch (note.level & ~(Note::FIRST_OF_BURST | Note::LAST_OF_BURST)) {
        case Note::SILENT:
            return 0;
        case Note::STANDARD:
            return STANDARD_PEAK;
        default:
            return note.level;
    }
}

}  // namespace

// The END or REPEAT mark ends the list and is not stored. Notes of zero duration must be left out,
// because the sample counter in nextSample() would never equal their length.
ToneGenerator::Voice::Voice(const Melody& melody) {
    for (const Note& note : std::span(melody).first(std::min(melody.size(), MAX_NOTES))) {
        m_repeats = note.frequencyCode == Note::REPEAT;
        if (m_repeats || note.frequencyCode == Note::END)
            break;
        if (note.duration > 0)
            m_notes.push_back(note);
    }
}

// Notes next to silence fade in or out, to avoid clicks.
float ToneGenerator::Voice::envelope() const {
    constexpr float RAMP_SAMPLES = SAMPLES_PER_UNIT;
    const size_t following = m_note + 1;
    // The modulo makes the last note of a repeating melody look at the first. Half a unit before a
    // silence, `fall` is 0.5.
    const bool leadsToSound =
        (following < m_notes.size() || m_repeats) && peakOf(m_notes[following % m_notes.size()]) > 0;
    const float rise = m_followsSound ? 1 : m_sample / RAMP_SAMPLES;
    const float fall = leadsToSound ? 1 : (m_notes[m_note].duration * SAMPLES_PER_UNIT - m_sample) / RAMP_SAMPLES;
    return std::min({1.0f, rise, fall});
}

float ToneGenerator::Voice::nextSample() {
    if (isOver())
        return 0;
    const Note& note = m_notes[m_note];
    const float peak = peakOf(note);
    const float sample = peak > 0 ? peak * envelope() * std::sin(2 * std::numbers::pi_v<float> * m_phase) : 0;
    // Adds the fraction of a cycle per sample. The phase carries over from note to note, so a
    // change of frequency causes no jump, and removing whole cycles keeps the float precise.
    m_phase += note.frequencyCode * 1000.0f / Note::CODES_PER_KILOHERTZ / DSP_RATE;
    m_phase -= std::floor(m_phase);
    if (++m_sample == note.duration * SAMPLES_PER_UNIT) {
        m_sample = 0;
        m_followsSound = peak > 0;
        // Without a repeat, m_note stays at the size of the list, which is what isOver() tests.
        if (++m_note == m_notes.size() && m_repeats)
            m_note = 0;
    }
    return sample;
}

void ToneGenerator::play(std::span<const Melody> melodies, float gain) {
    stop();
    for (const Melody& melody : melodies)
        m_voices.emplace_back(melody);
    m_gain = gain;
}

void ToneGenerator::stop() {
    m_voices.clear();
    m_hasEnded = false;
}

Frame ToneGenerator::next() {
    Frame frame{};
    if (!isPlaying())
        return frame;
    for (int16_t& sample : frame) {
        float sum = 0;
        for (Voice& voice : m_voices)
            sum += voice.nextSample();
        sample = saturated(sum * m_gain);
    }
    // A voice that ends within a frame adds zeros for the rest of it. m_hasEnded becomes true only
    // with the last voice, and stays so through later calls until it is taken or reset.
    std::erase_if(m_voices, [](const Voice& voice) { return voice.isOver(); });
    m_hasEnded = !isPlaying();
    return frame;
}
