// The ear of whoever works a phone on a desk: recordings of what its transducers give out.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "platform/dsp/frame.h"

class DeskListener {
public:
    using Place = Frame Transducers::*;  // null: all three together

    int begin(Place place, size_t samples);  // its number. Of those that nobody fetches only the last few are kept
    void hear(const Transducers& sound);
    bool isListening() const;

    // Once it is complete; until then it is empty. None for an unknown number.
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
