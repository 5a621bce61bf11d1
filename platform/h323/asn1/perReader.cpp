/*
 * Moves one bit position, m_bit, forward through the octets: bits(), octets() and skipBits() check
 * what is left before they advance, and the other methods build numbers, lengths and indexes from
 * them. The schema type decides the form of a value, so calls must follow the order in which the
 * message holds its parts. skip() walks a value through the same methods and keeps nothing,
 * recursing into elements, components and alternatives. Readers of inner content share the budget
 * for memory and nesting by reference.
 */
#include "platform/h323/asn1/perReader.h"

#include <algorithm>
#include <bit>

#include "platform/h323/asn1/perRules.h"

namespace asn1 {

namespace {

constexpr int maxNesting = 40;

// The memory limit for the lists of a message: a fixed part, and a part for each octet of the message.
constexpr std::size_t fixedBudget = 16384;
// A message of 100 octets may charge 16384 + 3200 = 19584 bytes.
constexpr std::size_t budgetPerOctet = 32;

}  // namespace

PerReader::PerReader(std::span<const std::uint8_t> octets)
    : m_octets(octets), m_ownBudget{fixedBudget + budgetPerOctet * octets.size(), 0}, m_budget(m_ownBudget) {}

// Starts as failed if `outer` has failed. m_budget refers to the budget that `outer` uses, so
// `outer` must outlive this reader, and m_ownBudget stays unused.
PerReader::PerReader(std::span<const std::uint8_t> octets, PerReader& outer)
    : m_octets(octets), m_failed(outer.m_failed), m_budget(outer.m_budget) {}

std::uint64_t PerReader::bits(unsigned count) {
    if (m_failed || m_bit + count > 8 * m_octets.size()) {
        fail();
        return 0;
    }
    std::uint64_t value = 0;
    while (count > 0) {
        // With m_bit at 6 and a count of 4, the first pass takes the two lowest bits of this
        // octet, and the second takes the two highest bits of the next.
        const unsigned available = 8 - m_bit % 8;
        const unsigned taken = std::min(count, available);
        const unsigned octet = m_octets[m_bit / 8];
        value = value << taken | ((octet >> (available - taken)) & ((1u << taken) - 1));
        m_bit += taken;
        count -= taken;
    }
    return value;
}

std::span<const std::uint8_t> PerReader::octets(std::size_t count) {
    if (count == 0)
        return {};
    align();
    if (m_failed || m_bit / 8 > m_octets.size() || count > m_octets.size() - m_bit / 8) {
        fail();
        return {};
    }
    const auto found = m_octets.subspan(m_bit / 8, count);
    m_bit += 8 * count;
    return found;
}

void PerReader::skipBits(std::size_t bits) {
    if (m_failed || m_bit > 8 * m_octets.size() || bits > 8 * m_octets.size() - m_bit) {
        fail();
        return;
    }
    m_bit += bits;
}

std::uint64_t PerReader::constrained(std::uint64_t range) {
    std::uint64_t value = 0;
    // A range of 5 takes 3 bits without alignment, and a range of 0 takes none.
    if (range < 255) {
        value = bits(std::bit_width(range));
    } else if (range < 65536) {
        align();
        value = bits(range == 255 ? 8 : 16);
    } else {
        // With a range of 0xFFFFFFFF, the value 300 is a 1 in two bits (the octet count less one),
        // padding to the octet boundary, then 01 2C.
        const unsigned longest = octetsFor(range);
        const unsigned count = 1 + constrained(longest - 1);
        align();
        value = bits(8 * count);
    }
    // The bits can hold more than the range allows: 3 bits can give 6 or 7 where the range ends at
    // 5.
    if (value > range)
        fail();
    return m_failed ? 0 : value;
}

std::int64_t PerReader::number(const schema::Type& type) {
    const bool outsideRange = type.extensible && flag();
    if (!outsideRange && type.lower != schema::lowest && type.upper != schema::unlimited)
        return type.lower + static_cast<std::int64_t>(constrained(type.upper - type.lower));

    const Length size = length();
    if (size.more || size.count == 0 || size.count > 8)
        fail();
    // A failed length may be 0, and the shift by 64 below would then be undefined.
    if (m_failed)
        return 0;
    const std::uint64_t value = bits(8 * size.count);
    if (outsideRange || type.lower == schema::lowest) {
        // Moves the sign bit to the top and back, so the single octet FF becomes -1 and not 255.
        const unsigned unused = 64 - 8 * size.count;
        return static_cast<std::int64_t>(value << unused) >> unused;
    }
    if (value > static_cast<std::uint64_t>(schema::unlimited - type.lower))
        fail();
    return m_failed ? 0 : type.lower + static_cast<std::int64_t>(value);
}

PerReader::Length PerReader::length() {
    // The leading bits choose the form: 05 is 5, 81 2C is 300, and C2 announces a fragment of
    // 32768 with more to follow.
    align();
    if (!flag())
        return {static_cast<std::size_t>(bits(7)), false};
    if (!flag())
        return {static_cast<std::size_t>(bits(14)), false};
    const std::size_t units = bits(6);
    if (units < 1 || units > 4)
        fail();
    return {units * fragmentUnit, true};
}

std::size_t PerReader::smallNumber() {
    if (!flag())
        return bits(6);
    const Length size = length();
    if (size.more || size.count == 0 || size.count > 2)
        fail();
    return m_failed ? 0 : bits(8 * size.count);
}

PerReader::Alternative PerReader::alternative(const schema::Type& choice) {
    constexpr std::size_t maxAlternative = 65535;  // of asn1::Alternative
    // Added alternatives are numbered after the root: with three root alternatives, the small
    // number 0 gives 4.
    if (choice.extensible && flag())
        return {std::min(choice.root.size() + smallNumber() + 1, maxAlternative), true};
    return {static_cast<std::size_t>(constrained(choice.root.size() - 1)) + 1, false};
}

std::size_t PerReader::enumerated(const schema::Type& type) {
    return type.extensible && flag() ? type.upper + 1 + smallNumber() : constrained(type.upper);
}

std::uint64_t PerReader::components(const schema::Type& sequence) {
    std::uint64_t present = 0;
    // Only optional components have a bit in the message. For a mandatory one and two optional
    // ones with the bits 0 and 1, the result is binary 101. The bitmap has room for 64 components.
    for (std::size_t index = 0; index < sequence.root.size(); ++index)
        if (!sequence.root[index].optional || flag())
            present |= std::uint64_t{1} << index;
    return present;
}

std::vector<bool> PerReader::additions() {
    std::size_t count = 0;
    if (!flag()) {
        count = 1 + bits(6);
    } else {
        const Length size = length();
        if (size.more)
            fail();
        count = size.count;
    }
    // Each addition needs a presence bit, so a count above the remaining bits fails before the
    // vector is allocated.
    if (m_failed || m_bit + count > 8 * m_octets.size()) {
        fail();
        return {};
    }
    std::vector<bool> present(count);
    for (std::size_t index = 0; index < count; ++index)
        present[index] = flag();
    return present;
}

// A value in one part is returned as a view of the message, without a copy. A fragmented one is a
// view of `joined`, so the caller must keep that alive and unchanged while using the result.
std::span<const std::uint8_t> PerReader::openType(std::vector<std::uint8_t>& joined) {
    Length part = length();
    if (!part.more)
        return octets(part.count);
    while (!m_failed) {
        const auto found = octets(part.count);
        joined.insert(joined.end(), found.begin(), found.end());
        if (!part.more)
            break;
        part = length();
    }
    return joined;
}

void PerReader::skipOpenType() {
    for (bool more = true; more && !m_failed;) {
        const Length part = length();
        more = part.more;
        octets(part.count);
    }
}

PerReader::NestingGuard::NestingGuard(PerReader& reader) : m_depth(reader.m_budget.depth) {
    // Counts up even when it fails, because the destructor always counts down.
    if (++m_depth > maxNesting)
        reader.fail();
}

void PerReader::charge(std::size_t bytes) {
    if (bytes > m_budget.bytes) {
        fail();
        return;
    }
    // Nothing is given back, so the limit covers the sum of all charges, including those of inner
    // readers.
    m_budget.bytes -= bytes;
}

namespace {

void skipUnits(PerReader& reader, const schema::Type& type) {
    reader.sized(type, [&](std::size_t count) {
        if (count > 0 && startsAligned(type))
            reader.align();
        reader.skipBits(count * unitBits(type));
    });
}

void skipElements(PerReader& reader, const schema::Type& type) {
    reader.sized(type, [&](std::size_t count) {
        for (; count > 0 && !reader.failed(); --count) {
            // A count can be large while its elements take no bits; without this check the loop
            // would run for each of them.
            const std::size_t before = reader.position();
            skip(reader, *type.element);
            if (reader.position() == before)
                return;  // the elements are empty, so there is nothing to skip
        }
    });
}

void skipSequence(PerReader& reader, const schema::Type& type) {
    const bool extended = type.extensible && reader.flag();
    const std::uint64_t present = reader.components(type);
    for (std::size_t index = 0; index < type.root.size() && !reader.failed(); ++index)
        if (present >> index & 1)
            skip(reader, type.root[index].type);
    if (!extended)
        return;
    for (const bool added : reader.additions())
        if (added)
            reader.skipOpenType();
}

void skipChoice(PerReader& reader, const schema::Type& type) {
    const PerReader::Alternative chosen = reader.alternative(type);
    if (chosen.added)
        reader.skipOpenType();
    else if (!reader.failed())
        skip(reader, type.root[chosen.alternative - 1].type);
}

void skipNumber(PerReader& reader, const schema::Type& type) {
    // This condition must stay the opposite of the one in number(), or the two would consume
    // different bits.
    const bool outsideRange = type.extensible && reader.flag();
    if (outsideRange || type.lower == schema::lowest || type.upper == schema::unlimited)
        reader.skipOpenType();  // has the same encoding: a length and octets
    else
        reader.constrained(type.upper - type.lower);
}

}  // namespace

void skip(PerReader& reader, const schema::Type& type) {
    // Ends the recursion for types that contain themselves: past maxNesting the guard makes the
    // reader fail, and the check below returns.
    const PerReader::NestingGuard guard(reader);
    if (reader.failed())
        return;
    switch (type.kind) {
        case schema::Kind::null:
            return;
        case schema::Kind::boolean:
            reader.flag();
            return;
        case schema::Kind::integer:
            return skipNumber(reader, type);
        case schema::Kind::enumerated:
            reader.enumerated(type);
            return;
        case schema::Kind::octets:
        case schema::Kind::bits:
        case schema::Kind::text:
        case schema::Kind::bmpString:
            return skipUnits(reader, type);
        case schema::Kind::objectIdentifier:
        case schema::Kind::generalString:
        case schema::Kind::openType:
            return reader.skipOpenType();
        case schema::Kind::sequenceOf:
            return skipElements(reader, type);
        case schema::Kind::sequence:
            return skipSequence(reader, type);
        case schema::Kind::choice:
            return skipChoice(reader, type);
    }
}

}  // namespace asn1
