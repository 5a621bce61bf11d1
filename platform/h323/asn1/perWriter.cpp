/*
 * Appends values from the highest bit down: m_free counts the unused low bits of the last octet,
 * and bits() adds an octet when none are left. The other methods reduce numbers, lengths and
 * indexes to bits() and octets(), in the forms that PerReader expects.
 */
#include "platform/h323/asn1/perWriter.h"

#include <algorithm>
#include <bit>

namespace asn1 {

void PerWriter::bits(std::uint64_t value, unsigned count) {
    while (count > 0) {
        if (m_free == 0) {
            m_octets.push_back(0);
            m_free = 8;
        }
        const unsigned taken = std::min(count, m_free);
        count -= taken;
        m_free -= taken;
        // The mask drops bits above the count, so number() can pass a negative value: -1 with 8
        // bits gives FF.
        m_octets.back() |= (value >> count & ((1u << taken) - 1)) << m_free;
    }
}

void PerWriter::octets(std::span<const std::uint8_t> octets) {
    if (octets.empty())
        return;
    align();
    m_octets.insert(m_octets.end(), octets.begin(), octets.end());
}

void PerWriter::constrained(std::uint64_t value, std::uint64_t range) {
    if (value > range)
        return fail();
    if (range < 255)
        return bits(value, std::bit_width(range));
    if (range < 65536) {
        align();
        return bits(value, range == 255 ? 8 : 16);
    }
    const unsigned longest = octetsFor(range);
    const unsigned count = octetsFor(value);
    constrained(count - 1, longest - 1);
    align();
    bits(value, 8 * count);
}

void PerWriter::number(std::int64_t value, const schema::Type& type) {
    const bool inside = value >= type.lower && value <= type.upper;
    if (type.extensible)
        flag(!inside);
    else if (!inside)
        return fail();
    if (inside && type.lower != schema::lowest && type.upper != schema::unlimited)
        return constrained(value - type.lower, type.upper - type.lower);

    unsigned count = 0;
    if (inside && type.lower != schema::lowest) {
        value -= type.lower;
        count = octetsFor(value);
    } else {
        const std::uint64_t magnitude = value < 0 ? ~value : value;
        // 127 and -128 fit in one octet; 128 needs two, 00 80, as 80 alone would be read as -128.
        count = std::bit_width(magnitude) / 8 + 1;  // with a sign bit
    }
    fragment(count);
    bits(value, 8 * count);
}

std::size_t PerWriter::fragment(std::size_t left) {
    align();
    if (left < 128) {
        bits(left, 8);
        return left;
    }
    if (left < fragmentUnit) {
        bits(0x8000 | left, 16);
        return left;
    }
    // With 40000 left, this writes C2 and returns 32768; the next call writes 9C 40 for the other
    // 7232. Content that ends on a whole fragment still needs a last call with 0, because
    // PerReader expects another length after C1 to C4.
    const std::size_t units = std::min<std::size_t>(left / fragmentUnit, 4);
    bits(0xC0 | units, 8);
    return units * fragmentUnit;
}

void PerWriter::alternative(std::size_t alternative, const schema::Type& choice) {
    if (alternative < 1 || alternative > choice.fieldCount())
        return fail();
    const bool added = alternative > choice.root.size();
    if (choice.extensible)
        flag(added);
    if (added)
        bits(alternative - 1 - choice.root.size(), 7);  // at most 64, see schema::composite
    else
        constrained(alternative - 1, choice.root.size() - 1);
}

void PerWriter::additionCount(std::size_t count) {
    // The count must be at least 1. The highest of the seven bits is then 0, which selects the
    // short form in PerReader::additions().
    bits(count - 1, 7);  // at most 64, see schema::composite
}

void PerWriter::openType(std::span<const std::uint8_t> encoded) {
    sized(encoded.size(), schema::openType,
          [&](std::size_t first, std::size_t count) { octets(encoded.subspan(first, count)); });
}

}  // namespace asn1
