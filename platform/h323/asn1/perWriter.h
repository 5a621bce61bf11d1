// Writes the elements of aligned PER, the coding of H.323 messages.
//
// After a value that its type does not allow, the writer has failed for good. Callers need to check failed() only at
// the end.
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
    void align() { m_free = 0; }                        // goes on with a new octet
    void octets(std::span<const std::uint8_t> octets);  // aligns first, unless there are none; writes no length

    void constrained(std::uint64_t value, std::uint64_t range);  // a number from 0 to `range`
    void number(std::int64_t value, const schema::Type& type);

    // Writes the length of a value of `count` characters, octets, bits or elements. Then part(first, count) must write
    // the value: it is called once, or for each fragment of a long value.
    template <class Part>
    void sized(std::size_t count, const schema::Type& type, Part&& part);

    // Which alternative of a choice follows, from 1. If a later version of the protocol has added it, write its value
    // as an open type.
    void alternative(std::size_t place, const schema::Type& choice);
    // Tells how many flags follow, at least one: for each component of a later version, whether the sequence has it.
    void additionCount(std::size_t count);
    void openType(std::span<const std::uint8_t> encoded);  // writes the length first

private:
    std::size_t fragment(std::size_t left);  // writes the length of the next fragment, and answers it

    std::vector<std::uint8_t>& m_octets;
    unsigned m_free = 0;  // bits of the last octet that are not used yet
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
