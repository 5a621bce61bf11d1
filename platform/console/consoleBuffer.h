// A ring buffer for text on its way to the console. One thread at a time may put text in, and one may take it out.
// Neither waits for the other.
#pragma once

#include <algorithm>
#include <array>
#include <atomic>
#include <string_view>

class ConsoleBuffer {
public:
    static constexpr size_t CAPACITY = 128 * 1024;

    // Takes the whole text, or loses it when there is no room. After a loss, all further text is lost, too, until
    // takeLostLines() has told the number. So the number stands where the lines are missing.
    void put(std::string_view text) {
        if (m_lostLines > 0 || text.size() > CAPACITY - (m_put - m_taken)) {
            m_lostLines += std::max<size_t>(1, std::ranges::count(text, '\n'));
            return;
        }
        const size_t start = m_put % CAPACITY, beforeTheEnd = text.copy(&m_bytes[start], CAPACITY - start);
        text.substr(beforeTheEnd).copy(m_bytes.data(), CAPACITY);
        m_put += text.size();
    }

    // The oldest text, or a part of it; empty when there is none. It stays in the buffer until drop().
    std::string_view front() const {
        const size_t start = m_taken % CAPACITY;
        return {&m_bytes[start], std::min(m_put - m_taken, CAPACITY - start)};
    }
    void drop(size_t bytes) { m_taken += bytes; }  // removes the first bytes of front()

    // Answers the number of lost lines, and sets it to 0. While older text is still in the buffer, it answers 0 and
    // changes nothing, so that the number is printed behind that text.
    size_t takeLostLines() { return m_lostLines > 0 && m_put == m_taken ? m_lostLines.exchange(0) : 0; }
    // False also while takeLostLines() has a number to tell.
    bool isEmpty() const { return m_put == m_taken && m_lostLines == 0; }

private:
    std::array<char, CAPACITY> m_bytes{};
    std::atomic<size_t> m_put{0};    // how many bytes have been put in so far
    std::atomic<size_t> m_taken{0};  // how many of them have been taken out
    std::atomic<size_t> m_lostLines{0};
};
