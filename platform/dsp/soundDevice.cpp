/*
 * Presents two sample queues of the DSP as a sound device: one with the microphone's recording,
 * and the playback stream. The isOpen flag of a queue marks its direction as taken, from open() to
 * the destructor, so playback and capture can be open together.
 */
#include "platform/dsp/soundDevice.h"

#include "platform/dsp/engine/dsp.h"

namespace {

SampleQueue& queueOf(SignalPath& path, SoundDevice::Direction direction) {
    return direction == SoundDevice::Direction::capture ? path.recording : path.stream(PcmStream::playback);
}

}  // namespace

std::unique_ptr<SoundDevice> SoundDevice::open(std::string_view name, Direction direction) {
    if (name != "hw:0,0" && name != "hw:0,1")
        return nullptr;
    // Tests and sets the flag under one lock, which lasts until the end of the condition, so two
    // tasks cannot both get the device.
    if (std::exchange(queueOf(*Dsp::lock(), direction).isOpen, true))
        return nullptr;
    return std::unique_ptr<SoundDevice>(new SoundDevice(direction));
}

SoundDevice::~SoundDevice() {
    const auto dsp = Dsp::lock();
    queueOf(*dsp, m_direction).isOpen = false;
    if (m_direction == Direction::capture)
        dsp->recording.clear();
}

bool SoundDevice::read(std::span<int16_t> samples) {
    const auto dsp = Dsp::lock();
    // Takes whatever has been recorded and waits again until the span is full. If the task is told
    // to stop, the rest of the span stays unwritten.
    while (m_direction == Direction::capture && !samples.empty() &&
           dsp.waitUntil([&] { return dsp->recording.size() > 0; }))
        samples = samples.subspan(dsp->recording.take(samples));
    return samples.empty();
}

bool SoundDevice::write(std::span<const int16_t> samples) {
    return m_direction == Direction::playback && alsa_write(PcmStream::playback, samples);
}

bool SoundDevice::drain() {
    // A recording has nothing to play, so this succeeds at once.
    return m_direction == Direction::capture || alsa_drain(PcmStream::playback);
}

void SoundDevice::drop() {
    queueOf(*Dsp::lock(), m_direction).clear();
}
