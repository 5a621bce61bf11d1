// Rules of aligned PER (X.691) that PerReader and PerWriter share.
#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>

#include "platform/h323/schema/type.h"

namespace asn1 {

// If a type allows lengths of 65536 or more, long values are split into fragments of one to four times this length, and
// a shorter last one, which may be empty.
constexpr std::size_t fragmentUnit = 16384;

constexpr unsigned octetsFor(std::uint64_t value) {
    return value == 0 ? 1 : (std::bit_width(value) + 7) / 8;
}

// Returns the size in bits of each character, octet or bit of a value.
constexpr unsigned unitBits(const schema::Type& type) {
    if (type.kind == schema::Kind::bits)
        return 1;
    if (type.kind == schema::Kind::bmpString)
        return 16;
    if (type.alphabet.empty())
        return 8;
    return std::bit_ceil(static_cast<unsigned>(std::bit_width(type.alphabet.size() - 1)));
}

// Returns true if the content of a value is octet-aligned, unless it is empty. Returns false for types with a fixed
// length of up to 16 bits, and for texts that are always shorter than 16 bits.
constexpr bool startsAligned(const schema::Type& type) {
    const auto longest = [&] { return type.upper * unitBits(type); };
    if (type.lower == type.upper)
        return longest() > 16;
    return type.kind != schema::Kind::text || type.upper == schema::unlimited || longest() >= 16;
}

}  // namespace asn1
