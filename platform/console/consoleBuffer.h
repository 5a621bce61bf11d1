// A lock-free ring buffer for console text, with one writer and one reader at a time.
#pragma once

#include <algorithm>
#include <array>
#include <atomic>
#include <string_view>

class ConsoleBuffer {
public:
    static constexpr size_t CAPACITY = 128 * 1024;

    // Appends the whole text, or drops it if there is no room. After that, all further text is dropped until
    // takeLostLines() has returned the number of lines, so that this number is printed where the lines are missing.
    void put(std::string_view text) {
        if (m_lostLines > 0 || text.size() > CAPACITY - (m_written - m_read)) {
            m_lostLines += std::max<size_t>(1, std::ranges::count(text, '\n'));
            return;
        }
        const size_t start = m_written % CAPACITY, firstPart = text.copy(&m_bytes[start], CAPACITY - start);
        text.substr(firstPart).copy(m_bytes.data(), CAPACITY);
        m_written += text.size();
    }

    // Returns the oldest text or a part of it, or an empty view if there is none. The text stays in the buffer until
    // drop().
    std::string_view front() const {
        const size_t start = m_read % CAPACITY;
        return {&m_bytes[start], std::min(m_written - m_read, CAPACITY - start)};
    }
    void drop(size_t bytes) { m_read += bytes; }  // removes the first bytes of front()

    // Returns the number of dropped lines, and resets it. Returns 0 while there is older text in the buffer, so that
    // the number is printed after that text.
    size_t takeLostLines() { return m_lostLines > 0 && m_written == m_read ? m_lostLines.exchange(0) : 0; }
    // Also false if takeLostLines() has lines to report.
    bool isEmpty() const { return m_written == m_read && m_lostLines == 0; }

private:
    std::array<char, CAPACITY> m_bytes{};
    std::atomic<size_t> m_written{0};  // the total number of bytes written to the buffer
    std::atomic<size_t> m_read{0};     // the total number of bytes read from it
    std::atomic<size_t> m_lostLines{0};
};
