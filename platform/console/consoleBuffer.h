// Text on its way to the console: one thread at a time puts it in, one takes it out, and neither waits for the other.
#pragma once

#include <algorithm>
#include <array>
#include <atomic>
#include <string_view>

class ConsoleBuffer {
public:
    static constexpr size_t CAPACITY = 128 * 1024;

    // All of it or nothing. After a loss nothing is taken until that has been told, so that the count marks the gap.
    void put(std::string_view text) {
        if (m_lostLines > 0 || text.size() > CAPACITY - (m_put - m_taken)) {
            m_lostLines += std::max<size_t>(1, std::ranges::count(text, '\n'));
            return;
        }
        const size_t start = m_put % CAPACITY, beforeTheEnd = text.copy(&m_bytes[start], CAPACITY - start);
        text.substr(beforeTheEnd).copy(m_bytes.data(), CAPACITY);
        m_put += text.size();
    }

    // The oldest text, or a part of it. It stays until it is dropped.
    std::string_view front() const {
        const size_t start = m_taken % CAPACITY;
        return {&m_bytes[start], std::min(m_put - m_taken, CAPACITY - start)};
    }
    void drop(size_t bytes) { m_taken += bytes; }

    // 0 while text from before the gap still waits.
    size_t takeLostLines() { return m_lostLines > 0 && m_put == m_taken ? m_lostLines.exchange(0) : 0; }
    bool isEmpty() const { return m_put == m_taken && m_lostLines == 0; }

private:
    std::array<char, CAPACITY> m_bytes{};
    std::atomic<size_t> m_put{0};  // bytes since the start
    std::atomic<size_t> m_taken{0};
    std::atomic<size_t> m_lostLines{0};
};
