// Sound on its way between a task and the DSP's frames.
#pragma once

#include <deque>
#include <span>

#include "platform/dsp/frame.h"

class SampleQueue {
public:
    bool isOpen = false;

    bool isInUse() const { return isOpen || !m_samples.empty(); }
    size_t size() const { return m_samples.size(); }
    void clear() { m_samples.clear(); }
    void put(std::span<const int16_t> samples) { m_samples.insert(m_samples.end(), samples.begin(), samples.end()); }

    // As many as there are; answers their number.
    size_t take(std::span<int16_t> samples) {
        const auto count = static_cast<ptrdiff_t>(std::min(samples.size(), size()));
        std::copy_n(m_samples.begin(), count, samples.begin());
        m_samples.erase(m_samples.begin(), m_samples.begin() + count);
        return count;
    }
    Frame nextFrame() {  // silence for what is missing
        Frame frame{};
        take(frame);
        return frame;
    }

private:
    std::deque<int16_t> m_samples;
};
