// Serialises numbers and strings, for files and packets. Numbers are big-endian.
#pragma once

#include <utility>
#include <vector>

#include "platform/octets/octetReader.h"

class OctetWriter {
public:
    // Write the low-order octets of the value.
    OctetWriter& u8(uint64_t value) { return number(value, 1); }
    OctetWriter& u16(uint64_t value) { return number(value, 2); }
    OctetWriter& u24(uint64_t value) { return number(value, 3); }
    OctetWriter& u32(uint64_t value) { return number(value, 4); }
    OctetWriter& u64(uint64_t value) { return number(value, 8); }
    OctetWriter& number(uint64_t value, size_t octets) {
        zeros(octets);
        return setNumber(size() - octets, value, octets);
    }
    OctetWriter& littleEndian(uint64_t value, size_t octets) {
        for (; octets > 0; --octets, value >>= 8)
            u8(value);
        return *this;
    }

    OctetWriter& append(OctetView octets) {
        m_octets.insert(m_octets.end(), octets.begin(), octets.end());
        return *this;
    }
    OctetWriter& text(std::string_view characters) { return append(octetsOf(characters)); }
    OctetWriter& zeros(size_t count) {
        m_octets.resize(size() + count);
        return *this;
    }
    OctetWriter& padToMultipleOf(size_t count) { return zeros((count - size() % count) % count); }

    // Overwrites octets from index `at`, for example with a length that was not known before.
    OctetWriter& setNumber(size_t at, uint64_t value, size_t octets) {
        for (; octets > 0; --octets, value >>= 8)
            m_octets.at(at + octets - 1) = static_cast<uint8_t>(value);
        return *this;
    }

    size_t size() const { return m_octets.size(); }
    OctetView view() const { return m_octets; }
    std::vector<uint8_t> take() { return std::exchange(m_octets, {}); }

private:
    std::vector<uint8_t> m_octets;
};
