/*
 * Runs each 10 ms frame through WebRTC's audio processing: what was played enters as the reverse
 * stream, then the microphone's frame is processed in place and copied out without the echo. Both
 * pass through an AudioFrame set up as mono at DSP_RATE. The canceller's adaptation lives in
 * m_processing, so a new object starts unadapted.
 */
#include "platform/dsp/engine/echoCanceller.h"

#include <webrtc/modules/audio_processing/include/audio_processing.h>
#include <webrtc/modules/interface/module_common_types.h>

namespace {

void fill(webrtc::AudioFrame& audio, const Frame& frame) {
    audio.sample_rate_hz_ = DSP_RATE;
    audio.num_channels_ = 1;
    audio.samples_per_channel_ = FRAME_SAMPLES;
    std::ranges::copy(frame, audio.data_);
}

}  // namespace

// The extended filter also works if the actual delay is longer than the stated one, as with a desktop's sound server.
EchoCanceller::EchoCanceller() {
    webrtc::Config config;
    config.Set<webrtc::ExtendedFilter>(new webrtc::ExtendedFilter(true));
    m_processing.reset(webrtc::AudioProcessing::Create(config));
    m_processing->high_pass_filter()->Enable(true);
    m_processing->echo_cancellation()->set_suppression_level(webrtc::EchoCancellation::kModerateSuppression);
    m_processing->echo_cancellation()->Enable(true);
}

// The header only declares webrtc::AudioProcessing, and the unique_ptr needs the complete type to
// delete it.
EchoCanceller::~EchoCanceller() = default;

void EchoCanceller::addReference(const Frame& played) {
    webrtc::AudioFrame audio;
    fill(audio, played);
    m_processing->ProcessReverseStream(&audio);
}

Frame EchoCanceller::cancel(const Frame& microphone, std::chrono::milliseconds delay) {
    webrtc::AudioFrame audio;
    fill(audio, microphone);
    // Applies to the ProcessStream call that follows, so it is set again for each frame.
    m_processing->set_stream_delay_ms(static_cast<int>(delay.count()));
    m_processing->ProcessStream(&audio);
    Frame clean;
    std::copy_n(audio.data_, FRAME_SAMPLES, clean.begin());
    return clean;
}
