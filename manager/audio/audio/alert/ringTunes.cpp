/*
 * Supplies the samples of a ring, either loaded from its wave file or computed from a table of
 * notes. To compute a tune, render lets strike add each note to one buffer and then scales the sum
 * to a fixed peak. soundOf computes a tune whose file cannot be loaded but does not store it.
 * wavRingerLoadFiletoTFFS does the storing, so until it has written a missing file, each soundOf
 * for that ring computes the tune again.
 */
#include "manager/audio/audio/alert/ringTunes.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

#include "core/log/eventLog.h"
#include "platform/tables/rowFor.h"
#include "platform/tasks/taskLib.h"

namespace {

enum Pitch {  // in hertz
    C5 = 523,
    D5 = 587,
    E5 = 659,
    G5 = 784,
    A5 = 880,
    B5 = 988,
    C6 = 1047,
    D6 = 1175,
    E6 = 1319,
    G6 = 1568,
    A6 = 1760,
};

// Notes may overlap, since their samples are added. A note must end within its tune, or sound.at()
// in strike throws: the last note of the priority ring ends at 320 + 130 = 450 of 490 ms, which
// leaves 40 ms of silence.
struct Note {
    int start;  // milliseconds
    Pitch pitch;
    int length;  // until it has died away
};

// The player repeats a tune without a pause, so the silence between two rings is part of the tune.
struct Tune {
    const char* file;
    int milliseconds;
    // The list does not own its notes. Those in TUNES are static, as the table itself is.
    std::initializer_list<Note> notes;
};

// clang-format off
const Tune TUNES[] = {
    {"WaveRinger1.wav", 5150, {{0, E5, 500}, {180, G5, 500}, {360, C6, 500}, {540, E6, 700},
                               {1000, E5, 500}, {1180, G5, 500}, {1360, C6, 500}, {1540, E6, 700}}},
    {"WaveRinger2.wav", 4500, {{0, B5, 900}, {500, G5, 1100}}},
    {"WaveRinger3.wav", 4400, {{0, A6, 150}, {100, E6, 150}, {200, A6, 150}, {300, E6, 150}, {400, A6, 250},
                               {800, A6, 150}, {900, E6, 150}, {1000, A6, 150}, {1100, E6, 150}, {1200, A6, 250}}},
    {"WaveRinger4.wav", 4700, {{0, G6, 400}, {250, E6, 400}, {500, C6, 400}, {750, G5, 400}, {1000, C5, 800}}},
    {"WaveRinger5.wav", 4600, {{0, D5, 200}, {150, D5, 200}, {300, A5, 500}, {750, D5, 200}, {900, D5, 200},
                               {1050, D6, 600}}},
    {"WaveRinger6.wav", 4850, {{0, C5, 900}, {0, G5, 900}, {450, D5, 900}, {450, A5, 900}, {900, E5, 1000},
                               {900, B5, 1000}}},
    {"WaveRingerIntercom.wav", 5200, {{0, A5, 1200}}},
    {"WaveRingerPriority.wav", 490, {{0, G6, 130}, {160, G6, 130}, {320, G6, 130}}},
};
// clang-format on

constexpr size_t samplesIn(int milliseconds) {
    return DSP_RATE / 1000 * milliseconds;
}

// A bell: a decaying sine with its octave, which decays twice as fast.
void strike(std::vector<double>& sound, const Note& note) {
    // The volume rises linearly during the first 3 ms to soften the onset. ATTACK is a double so
    // that n / ATTACK is not an integer division.
    constexpr double FINAL_AMPLITUDE = 0.01, OCTAVE = 0.3, ATTACK = samplesIn(3);
    const size_t length = samplesIn(note.length);
    // Multiplying by `turn` once per sample advances the angle and shrinks the amplitude from 1 to
    // 0.01 over `length` samples. Squaring `swing` doubles the angle and squares the amplitude,
    // which gives the octave and its faster decay to 0.0001.
    const auto turn = std::polar(std::pow(FINAL_AMPLITUDE, 1.0 / length),
                                 2 * std::numbers::pi * static_cast<int>(note.pitch) / DSP_RATE);
    std::complex<double> swing = 1;
    for (size_t n = 0; n < length; ++n, swing *= turn)
        sound.at(samplesIn(note.start) + n) += std::min(n / ATTACK, 1.0) * (swing + OCTAVE * swing * swing).imag();
}

Samples render(const Tune& tune) {
    constexpr double PEAK = 23170;  // 3 dB below full scale
    std::vector<double> sound(samplesIn(tune.milliseconds));
    for (const Note& note : tune.notes)
        strike(sound, note);
    // The scale is found after mixing, because overlapping notes can add up to more than 1: a peak
    // of 1.5 gives 23170 / 1.5 = 15447. A tune needs at least one audible note, or the divisor
    // would be 0.
    const auto [lowest, highest] = std::ranges::minmax(sound);
    const double scale = PEAK / std::max(-lowest, highest);
    Samples samples(sound.size());
    std::ranges::transform(sound, samples.begin(), [&](double value) { return value * scale; });
    return samples;
}

std::string pathOf(const Tune& tune) {
    return std::string("/VelorStatic/Ringtones/wave/") + tune.file;
}

}  // namespace

Samples soundOf(RingTune number) {
    // The rows of TUNES must stay in the order of the enumerators of RingTune.
    const Tune& tune = rowFor(TUNES, number);
    std::optional<Samples> stored = loadSound(pathOf(tune));
    return stored ? std::move(*stored) : render(tune);
}

int wavRingerLoadFiletoTFFS() {
    // The stop request is checked before each tune, so that deleting the task waits for one tune
    // at most. The loaded samples are discarded; loading only tests the file. A failed save is
    // logged and the next tune is tried.
    for (const Tune& tune : TUNES)
        if (!taskStopRequested() && !loadSound(pathOf(tune)) && !saveSound(pathOf(tune), render(tune)))
            logWarning("wavRingerLoadFiletoTFFS::Download - Save %s on Tffs - FAILED", tune.file);
    return 0;
}
