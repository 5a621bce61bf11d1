// An unbounded queue of samples. Not thread-safe: hold Dsp::lock() while using a queue of the signal path.
#pragma once

#include <deque>
#include <span>

#include "platform/dsp/frame.h"

class SampleQueue {
public:
    bool isOpen = false;  // a task uses the queue

    bool isInUse() const { return isOpen || !m_samples.empty(); }  // open, or samples are left to play
    size_t size() const { return m_samples.size(); }
    void clear() { m_samples.clear(); }
    void put(std::span<const int16_t> samples) { m_samples.insert(m_samples.end(), samples.begin(), samples.end()); }

    // Moves samples from the queue into `samples`, and returns how many there were.
    size_t take(std::span<int16_t> samples) {
        const auto count = static_cast<ptrdiff_t>(std::min(samples.size(), size()));
        std::copy_n(m_samples.begin(), count, samples.begin());
        m_samples.erase(m_samples.begin(), m_samples.begin() + count);
        return count;
    }
    Frame nextFrame() {  // padded with silence if the queue has less
        Frame frame{};
        take(frame);
        return frame;
    }

private:
    std::deque<int16_t> m_samples;
};
