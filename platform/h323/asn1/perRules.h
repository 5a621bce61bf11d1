// Rules of aligned PER that reading and writing share.
#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>

#include "platform/h323/schema/type.h"

namespace asn1 {

constexpr std::size_t fragmentUnit = 16384;  // a longer value comes in fragments of up to four of these

constexpr unsigned octetsFor(std::uint64_t value) {
    return value == 0 ? 1 : (std::bit_width(value) + 7) / 8;
}

// Bits that each unit of a value takes. Texts of few different characters pack them.
constexpr unsigned unitBits(const schema::Type& type) {
    if (type.kind == schema::Kind::bits)
        return 1;
    if (type.kind == schema::Kind::bmpString)
        return 16;
    if (type.alphabet.empty())
        return 8;
    return std::bit_ceil(static_cast<unsigned>(std::bit_width(type.alphabet.size() - 1)));
}

// Whether the units of a value start at an octet. The shortest ones do not.
constexpr bool startsAligned(const schema::Type& type) {
    const auto longest = [&] { return type.upper * unitBits(type); };
    if (type.lower == type.upper)
        return longest() > 16;
    return type.kind != schema::Kind::text || type.upper == schema::unlimited || longest() >= 16;
}

}  // namespace asn1
