// Parses data from outside, such as packets. Use this class for all such data. Numbers are big-endian.
//
// Never reads beyond the end. A missing field is read as zero or empty, and failed() is true from then on. So a parser
// can read all fields first, and then check once.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <span>
#include <string_view>

using OctetView = std::span<const uint8_t>;

inline OctetView octetsOf(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::string_view textOf(OctetView octets) {
    return {reinterpret_cast<const char*>(octets.data()), octets.size()};
}

class OctetReader {
public:
    explicit OctetReader(OctetView octets) : m_rest(octets) {}

    bool failed() const { return m_failed; }
    bool atEnd() const { return m_rest.empty(); }  // also true after a failure, so that loops end
    size_t remaining() const { return m_rest.size(); }

    uint8_t u8() { return static_cast<uint8_t>(number(1)); }
    uint16_t u16() { return static_cast<uint16_t>(number(2)); }
    uint32_t u24() { return static_cast<uint32_t>(number(3)); }
    uint32_t u32() { return static_cast<uint32_t>(number(4)); }
    uint64_t u64() { return number(8); }
    uint64_t number(size_t octets) {
        uint64_t value = 0;
        for (const uint8_t octet : take(octets))
            value = value << 8 | octet;
        return value;
    }
    uint64_t littleEndian(size_t octets) {
        const OctetView taken = take(octets);
        uint64_t value = 0;
        for (size_t i = taken.size(); i-- > 0;)
            value = value << 8 | taken[i];
        return value;
    }

    OctetView take(size_t count) {
        if (count > m_rest.size()) {
            m_failed = true;
            m_rest = {};
            return {};
        }
        const OctetView taken = m_rest.first(count);
        m_rest = m_rest.subspan(count);
        return taken;
    }
    OctetView rest() { return take(remaining()); }
    void skip(size_t count) { take(count); }
    std::string_view text(size_t count) { return textOf(take(count)); }
    template <size_t COUNT>
    std::array<uint8_t, COUNT> array() {
        std::array<uint8_t, COUNT> octets{};
        std::ranges::copy(take(COUNT), octets.begin());
        return octets;
    }
    // Skips the next octets, and returns a reader for them. If there are not enough octets, both readers have failed.
    OctetReader part(size_t count) {
        OctetReader inner(take(count));
        inner.m_failed = m_failed;
        return inner;
    }
    uint8_t peek() const { return atEnd() ? 0 : m_rest[0]; }  // the next octet, without skipping it; 0 at the end

private:
    OctetView m_rest;
    bool m_failed = false;
};
