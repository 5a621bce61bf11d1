/*
 * Wraps a mono Speex resampler, whose filter state carries over between calls of convert(), so
 * each stream needs its own object.
 */
#include "platform/dsp/voice/resampler.h"

#include <speex/speex_resampler.h>

Resampler::Resampler(int fromRate, int toRate)
    : m_state(speex_resampler_init(1, fromRate, toRate, SPEEX_RESAMPLER_QUALITY_VOIP, nullptr),
              speex_resampler_destroy) {}

void Resampler::convert(std::span<const int16_t> in, std::span<int16_t> out) {
    auto taken = static_cast<uint32_t>(in.size()), made = static_cast<uint32_t>(out.size());
    speex_resampler_process_int(m_state.get(), 0, in.data(), &taken, out.data(), &made);
}

std::vector<int16_t> Resampler::convertRecording(std::vector<int16_t> sound, int fromRate, int toRate) {
    if (fromRate == toRate)
        return sound;
    // For example, 4000 samples at 8000 Hz become 4000 * 16000 / 8000 = 8000 samples.
    std::vector<int16_t> converted(sound.size() * toRate / fromRate);
    Resampler resampler(fromRate, toRate);
    speex_resampler_skip_zeros(resampler.m_state.get());
    // The added zeros push the last samples out of the filter, which would otherwise keep them.
    sound.resize(sound.size() + speex_resampler_get_input_latency(resampler.m_state.get()));
    resampler.convert(sound, converted);
    return converted;
}
