// Encodes the elements of aligned PER, the encoding of H.323 messages.
//
// Errors are sticky: after a value that its type does not allow, failed() remains true. So callers need to check it
// only at the end.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/h323/asn1/perRules.h"
#include "platform/h323/schema/type.h"

namespace asn1 {

class PerWriter {
public:
    explicit PerWriter(std::vector<std::uint8_t>& octets) : m_octets(octets) {}

    bool failed() const { return m_failed; }
    void fail() { m_failed = true; }

    void bits(std::uint64_t value, unsigned count);  // the lowest `count` bits of the value
    void flag(bool value) { bits(value, 1); }
    void align() { m_free = 0; }                        // skips to the next octet boundary
    void octets(std::span<const std::uint8_t> octets);  // aligns first, unless empty; writes no length

    void constrained(std::uint64_t value, std::uint64_t range);  // a constrained whole number from 0 to `range`
    void number(std::int64_t value, const schema::Type& type);

    // Writes the length of a value of `count` characters, octets, bits or elements, and calls part(first, count) to
    // write them: once, or for each fragment of a long value.
    template <class Part>
    void sized(std::size_t count, const schema::Type& type, Part&& part);

    // Writes which alternative of a choice follows, from 1. If it comes after the extension marker, write its value as
    // an open type.
    void alternative(std::size_t alternative, const schema::Type& choice);
    // Writes how many flags follow, at least one. Each says whether the sequence has a component after the extension
    // marker.
    void additionCount(std::size_t count);
    void openType(std::span<const std::uint8_t> encoded);  // with its length

private:
    std::size_t fragment(std::size_t left);  // writes the length of the next fragment, and returns it

    std::vector<std::uint8_t>& m_octets;
    unsigned m_free = 0;  // unused bits of the last octet
    bool m_failed = false;
};

template <class Part>
void PerWriter::sized(std::size_t count, const schema::Type& type, Part&& part) {
    if (count < static_cast<std::size_t>(type.lower) || count > static_cast<std::size_t>(type.upper))
        return fail();
    if (type.upper < 65536) {
        constrained(count - type.lower, type.upper - type.lower);
        part(std::size_t{0}, count);
        return;
    }
    for (std::size_t first = 0;;) {
        const std::size_t now = fragment(count - first);
        part(first, now);
        first += now;
        if (now < fragmentUnit)
            return;
    }
}

}  // namespace asn1
