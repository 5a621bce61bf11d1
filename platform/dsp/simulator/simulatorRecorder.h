// Records what the phone's transducers play, for "./bench listen".
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "platform/dsp/frame.h"

class SimulatorRecorder {
public:
    using Place = Frame Transducers::*;  // which transducer; null: all three together

    // Begins a recording and answers its number. Only the last few recordings are kept if nobody fetches them.
    int start(Place place, size_t samples);
    void hear(const Transducers& sound);  // call it with every frame
    bool isListening() const;

    // Hands the recording over, once. It is empty while the recording goes on. None: there is no such recording.
    std::optional<std::vector<int16_t>> fetch(int number);

private:
    struct Recording {
        Place place;
        size_t length;
        std::vector<int16_t> samples;

        bool isComplete() const { return samples.size() == length; }
    };

    std::map<int, Recording> m_recordings;
    int m_lastNumber = 0;
};
