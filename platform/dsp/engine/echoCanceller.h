// Removes the sound of the loudspeaker from what the microphone hears.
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

    void hearLoudspeaker(const Frame& played);  // call it before cancel, for each frame
    // `delay` is the time that sound spends in the queues to the loudspeaker and from the microphone.
    Frame cancel(const Frame& microphone, std::chrono::milliseconds delay);

private:
    std::unique_ptr<webrtc::AudioProcessing> m_processing;
};
