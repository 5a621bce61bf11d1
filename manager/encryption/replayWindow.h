// Recognises packets that have arrived before, or are too old to tell (RFC 3711, section 3.3.2).
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class ReplayResult {
    ACCEPT = 0,     // the packet is new
    TOO_OLD = 1,    // older than the window: nobody can tell whether it is new
    DUPLICATE = 2,  // it has arrived before
};

class ReplayWindow {
public:
    static constexpr uint32_t DEFAULT_SIZE = 64;

    // `size` is how many packets the window remembers. Unless it is a positive multiple of 4, the default counts.
    explicit ReplayWindow(uint32_t size = DEFAULT_SIZE);

    ReplayResult check(uint64_t index) const;
    void accept(uint64_t index);  // call it after `check` has returned ACCEPT and the packet has proved genuine
    void restart();               // forgets all packets, for a new source

    uint32_t size() const { return m_size; }
    uint64_t lastIndex() const { return m_lastIndex; }  // the highest one accepted; 0 also before the first
    std::string text() const;  // a digit for each packet, the newest first: 1 if it has arrived, or else 0

private:
    bool seen(uint64_t age) const { return m_seen[age / 32] >> (age % 32) & 1; }
    void shift(uint64_t packets);

    uint32_t m_size;
    uint64_t m_lastIndex = 0;
    std::vector<uint32_t> m_seen;  // bit k: the packet with the index m_lastIndex - k
};
