// Refuses packets that were seen before or are too old to tell (RFC 3711, section 3.3.2).
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class ReplayResult { ACCEPT = 0, TOO_OLD = 1, DUPLICATE = 2 };

class ReplayWindow {
public:
    static constexpr uint32_t DEFAULT_SIZE = 64;

    // The number of packets; one that is no positive multiple of 4 counts as the default.
    explicit ReplayWindow(uint32_t size = DEFAULT_SIZE);

    ReplayResult check(uint64_t index) const;
    void accept(uint64_t index);  // one that check accepted
    void restart();               // for a new source, whose index may be lower

    uint32_t size() const { return m_size; }
    uint64_t lastIndex() const { return m_lastIndex; }
    std::string text() const;  // 1 for a packet that was seen, 0 for the others; the last one first

private:
    bool seen(uint64_t age) const { return m_seen[age / 32] >> (age % 32) & 1; }
    void shift(uint64_t packets);

    uint32_t m_size;
    uint64_t m_lastIndex = 0;      // the highest one accepted
    std::vector<uint32_t> m_seen;  // bit k: the packet k below the last index
};
