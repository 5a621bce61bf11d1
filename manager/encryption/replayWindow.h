// The replay window of SRTP: detects packets that have arrived before or are too old to tell (RFC 3711, section 3.3.2).
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class ReplayResult {
    ACCEPT = 0,     // the packet is new
    TOO_OLD = 1,    // older than the window, so it may be a duplicate
    DUPLICATE = 2,  // the packet has arrived before
};

class ReplayWindow {
public:
    static constexpr uint32_t DEFAULT_SIZE = 64;

    // `size` is in packets. If it is not a positive multiple of 4, DEFAULT_SIZE is used.
    explicit ReplayWindow(uint32_t size = DEFAULT_SIZE);

    ReplayResult check(uint64_t index) const;
    void accept(uint64_t index);  // call after check() has returned ACCEPT and the packet has been authenticated
    void restart();               // clears the window, for a new SSRC

    uint32_t size() const { return m_size; }
    uint64_t lastIndex() const { return m_lastIndex; }  // the highest one accepted; 0 before the first
    std::string text() const;  // a digit for each packet, newest first: 1 if it has arrived, otherwise 0

private:
    bool seen(uint64_t age) const { return m_seen[age / 32] >> (age % 32) & 1; }
    void shift(uint64_t packets);

    uint32_t m_size;
    uint64_t m_lastIndex = 0;
    std::vector<uint32_t> m_seen;  // bit k is set if the packet with index m_lastIndex - k has arrived
};
