// Records what the phone's transducers play, for "./bench listen".
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "platform/dsp/frame.h"

class SimulatorRecorder {
public:
    using Transducer = Frame Transducers::*;  // a transducer, or nullptr for the sum of all

    // Starts a recording, and returns its number. Only the last few recordings are kept until they are fetched.
    int start(Transducer transducer, size_t samples);
    void add(const Transducers& sound);  // call for every frame
    bool isRecording() const;

    // Returns the recording and removes it. Returns an empty one if it is not complete yet, and std::nullopt if there
    // is none with this number.
    std::optional<std::vector<int16_t>> fetch(int number);

private:
    struct Recording {
        Transducer transducer;
        size_t length;
        std::vector<int16_t> samples;

        bool isComplete() const { return samples.size() == length; }
    };

    std::map<int, Recording> m_recordings;
    int m_lastNumber = 0;
};
