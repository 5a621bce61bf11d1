// Takes out of the microphone what the loudspeaker has put into the room.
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

    void hearLoudspeaker(const Frame& played);
    // The delay is the time that sound spends in the queues to the loudspeaker and from the microphone.
    Frame cancel(const Frame& microphone, std::chrono::milliseconds delay);

private:
    std::unique_ptr<webrtc::AudioProcessing> m_processing;
};
