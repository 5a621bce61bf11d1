// Acoustic echo cancellation: removes the loudspeaker's audio from the microphone signal.
#pragma once

#include <memory>

#include "platform/dsp/frame.h"

namespace webrtc {
class AudioProcessing;
}

class EchoCanceller {
public:
    EchoCanceller();
    ~EchoCanceller();

    void addReference(const Frame& played);  // call before cancel, for each frame
    // `delay` is the latency of the queues to the loudspeaker and from the microphone together.
    Frame cancel(const Frame& microphone, std::chrono::milliseconds delay);

private:
    std::unique_ptr<webrtc::AudioProcessing> m_processing;
};
