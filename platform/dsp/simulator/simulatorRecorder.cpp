/*
 * Collects the samples of several recordings at once, each with its own transducer and length.
 * start() creates an entry, add() appends to the entries frame by frame until they have their
 * length, and fetch() hands out a complete one and forgets it.
 */
#include "platform/dsp/simulator/simulatorRecorder.h"

int SimulatorRecorder::start(Transducer transducer, size_t samples) {
    constexpr size_t MAX_RECORDINGS = 8;
    if (m_recordings.size() == MAX_RECORDINGS)
        m_recordings.erase(m_recordings.begin());
    m_recordings[++m_lastNumber] = {transducer, samples};
    return m_lastNumber;
}

void SimulatorRecorder::add(const Transducers& sound) {
    for (auto& [number, recording] : m_recordings) {
        const Frame frame = recording.transducer ? sound.*recording.transducer : sound.sum();
        // Cuts the last frame: 240 samples are filled by 160, then 80, and later frames add 0.
        const size_t count = std::min(FRAME_SAMPLES, recording.length - recording.samples.size());
        recording.samples.insert(recording.samples.end(), frame.begin(), frame.begin() + count);
    }
}

bool SimulatorRecorder::isRecording() const {
    return std::ranges::any_of(m_recordings, [](const auto& entry) { return !entry.second.isComplete(); });
}

std::optional<std::vector<int16_t>> SimulatorRecorder::fetch(int number) {
    const auto found = m_recordings.find(number);
    if (found == m_recordings.end())
        return std::nullopt;
    if (!found->second.isComplete())
        return std::vector<int16_t>();
    return std::move(m_recordings.extract(found).mapped().samples);
}
