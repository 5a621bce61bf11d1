/*
 * Creates and measures sound for comparisons: its frames, the strength of a frequency, its
 * loudness, its beginning and the dialled keys in it. All functions assume samples at DSP_RATE,
 * and none keeps state between calls.
 */
#include "tools/sound/analysis.h"

#include <spandsp.h>

#include <cmath>
#include <complex>
#include <numbers>

#include "platform/dsp/voice/resampler.h"

namespace {

constexpr double TURN = 2 * std::numbers::pi;

}  // namespace

// Silence fills what the sound lacks: a short last frame is padded with zeros, and a number past
// the end gives an empty frame.
Frame frameOf(SoundView sound, size_t number) {
    Frame frame{};
    const SoundView rest = sound.subspan(std::min(sound.size(), number * FRAME_SAMPLES));
    std::copy_n(rest.begin(), std::min(rest.size(), FRAME_SAMPLES), frame.begin());
    return frame;
}

void append(Sound& sound, const Frame& frame) {
    sound.insert(sound.end(), frame.begin(), frame.end());
}

Sound sine(double hertz, double seconds, double peak) {
    Sound sound(std::lround(seconds * DSP_RATE));
    for (size_t i = 0; i < sound.size(); ++i)
        sound[i] = static_cast<int16_t>(peak * std::sin(TURN * hertz * static_cast<double>(i) / DSP_RATE));
    return sound;
}

// Returns about the peak that a sine of this frequency has in its strongest stretch: 1000 for a
// steady sine with peak 1000. A sound shorter than two frames gives 0.
double peakAt(SoundView sound, double hertz) {
    constexpr size_t WINDOW = 2 * FRAME_SAMPLES;
    std::array<std::complex<double>, WINDOW> probe;
    for (size_t i = 0; i < WINDOW; ++i) {
        const auto at = static_cast<double>(i);
        // A Hann window limits the influence of other frequencies. Its mean is 1, and a sine
        // contributes half its peak to the sum, so the factor 2 / WINDOW restores the peak.
        probe[i] = std::polar((1 - std::cos(TURN * at / WINDOW)) * 2 / WINDOW, TURN * hertz * at / DSP_RATE);
    }
    double strongest = 0;
    // Windows overlap by half, so a tone at the faint edge of one is in the middle of the next.
    for (size_t start = 0; start + WINDOW <= sound.size(); start += FRAME_SAMPLES) {
        std::complex<double> sum;
        for (size_t i = 0; i < WINDOW; ++i)
            sum += probe[i] * static_cast<double>(sound[start + i]);
        strongest = std::max(strongest, std::abs(sum));
    }
    return strongest;
}

int loudestSample(SoundView sound) {
    int loudest = 0;
    for (const int sample : sound)
        loudest = std::max(loudest, std::abs(sample));
    return loudest;
}

// This is the mean square, not its root: twice the amplitude gives four times the power.
double power(SoundView sound) {
    double sum = 0;
    for (const double sample : sound)
        sum += sample * sample;
    return sound.empty() ? 0 : sum / static_cast<double>(sound.size());
}

std::optional<double> onset(SoundView sound) {
    constexpr int NOISE = 100;
    // A loudest sample of 8000 gives a threshold of 2000. One of 300 gives 100 instead of 75, and
    // a sound that does not exceed 100 has no onset.
    const int threshold = std::max(NOISE, loudestSample(sound) / 4);
    const auto first = std::ranges::find_if(sound, [&](int sample) { return std::abs(sample) > threshold; });
    if (first == sound.end())
        return std::nullopt;
    return static_cast<double>(first - sound.begin()) / DSP_RATE;
}

std::string keysIn(SoundView sound) {
    constexpr int DETECTOR_RATE = 8000;
    const Sound narrow = Resampler::convertRecording({sound.begin(), sound.end()}, DSP_RATE, DETECTOR_RATE);
    // Without a callback the detector collects the keys until dtmf_rx_get fetches them. It
    // allocates its state itself, which dtmf_rx_free releases.
    dtmf_rx_state_t* detector = dtmf_rx_init(nullptr, nullptr, nullptr);
    dtmf_rx(detector, narrow.data(), static_cast<int>(narrow.size()));
    char keys[MAX_DTMF_DIGITS + 1] = "";
    dtmf_rx_get(detector, keys, MAX_DTMF_DIGITS);
    dtmf_rx_free(detector);
    return keys;
}
