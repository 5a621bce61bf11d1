/*
 * Keeps a bitmap of the newest packets, in which a packet's bit number is its age. check() only
 * reads it; accept() shifts it when a higher index comes, then sets the bit.
 */
#include "manager/encryption/replayWindow.h"

#include <algorithm>

ReplayWindow::ReplayWindow(uint32_t size)
    : m_size(size != 0 && size % 4 == 0 ? size : DEFAULT_SIZE), m_seen((m_size + 31) / 32) {}

ReplayResult ReplayWindow::check(uint64_t index) const {
    if (index > m_lastIndex)
        return ReplayResult::ACCEPT;
    const uint64_t age = m_lastIndex - index;
    if (age >= m_size)
        return ReplayResult::TOO_OLD;
    return seen(age) ? ReplayResult::DUPLICATE : ReplayResult::ACCEPT;
}

void ReplayWindow::accept(uint64_t index) {
    if (index > m_lastIndex) {
        shift(index - m_lastIndex);
        m_lastIndex = index;
    }
    const uint64_t age = m_lastIndex - index;
    if (age < m_size)
        m_seen[age / 32] |= 1u << (age % 32);
}

void ReplayWindow::restart() {
    m_lastIndex = 0;
    std::fill(m_seen.begin(), m_seen.end(), 0);
}

std::string ReplayWindow::text() const {
    std::string digits;
    for (uint32_t age = 0; age < m_size; ++age)
        digits += seen(age) ? '1' : '0';
    return digits;
}

void ReplayWindow::shift(uint64_t packets) {
    const size_t words = std::min<uint64_t>(packets / 32, m_seen.size());
    const unsigned bits = packets % 32;
    // From the oldest word down, so that each source word is read before it is overwritten. For 40
    // packets, words is 1 and bits is 8: word 2 takes word 1 shifted by 8, and the top 8 bits of
    // word 0.
    for (size_t word = m_seen.size(); word-- > 0;) {
        uint32_t value = 0;
        if (word >= words)
            value = m_seen[word - words] << bits;
        // With bits at 0 this would shift by 32, which is undefined.
        if (bits != 0 && word > words)
            value |= m_seen[word - words - 1] >> (32 - bits);
        m_seen[word] = value;
    }
}
