/*
 * Stores the controls of the codec chip, and lets tasks queue samples for the DSP. A stream must
 * be open before samples are written, while draining and closing work on whatever is still queued.
 */
#include "platform/dsp/soundControl.h"

#include "platform/dsp/engine/dsp.h"

void dvf99_snd_ctl_write(std::string_view control, std::string_view value) {
    Dsp::lock()->controls[std::string(control)] = value;
}

std::string dvf99_snd_ctl_read(std::string_view control) {
    // A control that was never written gets an empty entry here.
    return Dsp::lock()->controls[std::string(control)];
}

void alsa_open(PcmStream stream) {
    Dsp::lock()->stream(stream).isOpen = true;
}

bool alsa_write(PcmStream stream, std::span<const int16_t> samples) {
    constexpr size_t MAX_QUEUED = 4 * FRAME_SAMPLES;
    const auto dsp = Dsp::lock();
    SampleQueue& queue = dsp->stream(stream);
    // The test for no samples lets the last round end without waiting for space. Closing the
    // stream makes a waiting writer return false once its wait ends.
    while (dsp.waitUntil([&] { return queue.size() < MAX_QUEUED || samples.empty(); }) && queue.isOpen) {
        if (samples.empty())
            return true;
        const auto piece = samples.first(std::min(samples.size(), FRAME_SAMPLES));
        // A piece is added whenever fewer than 640 samples are queued, so this writer leaves at
        // most 799 in the queue.
        queue.put(piece);
        samples = samples.subspan(piece.size());
    }
    return false;
}

bool alsa_drain(PcmStream stream) {
    const auto dsp = Dsp::lock();
    return dsp.waitUntil([&] { return dsp->stream(stream).size() == 0; });
}

void alsa_close(PcmStream stream) {
    Dsp::lock()->stream(stream).isOpen = false;
}
