// A queue of samples, which the DSP takes or adds frame by frame. It is never full. It has no lock of its own: hold
// Dsp::lock() while you use a queue of the signal path.
#pragma once

#include <deque>
#include <span>

#include "platform/dsp/frame.h"

class SampleQueue {
public:
    bool isOpen = false;  // a task uses the queue

    bool isInUse() const { return isOpen || !m_samples.empty(); }  // open, or something is left to play
    size_t size() const { return m_samples.size(); }
    void clear() { m_samples.clear(); }
    void put(std::span<const int16_t> samples) { m_samples.insert(m_samples.end(), samples.begin(), samples.end()); }

    // Fills `samples` as far as the queue suffices, and answers how many it has taken.
    size_t take(std::span<int16_t> samples) {
        const auto count = static_cast<ptrdiff_t>(std::min(samples.size(), size()));
        std::copy_n(m_samples.begin(), count, samples.begin());
        m_samples.erase(m_samples.begin(), m_samples.begin() + count);
        return count;
    }
    Frame nextFrame() {  // takes a frame; if the queue holds less, the rest of the frame is silence
        Frame frame{};
        take(frame);
        return frame;
    }

private:
    std::deque<int16_t> m_samples;
};
