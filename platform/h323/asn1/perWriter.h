// Writes the elements of aligned PER.
//
// A value that its type does not admit makes the writer fail for good; callers look at failed() at the end.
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

    void bits(std::uint64_t value, unsigned count);
    void flag(bool value) { bits(value, 1); }
    void align() { m_free = 0; }
    void octets(std::span<const std::uint8_t> octets);  // aligned

    void constrained(std::uint64_t value, std::uint64_t range);
    void number(std::int64_t value, const schema::Type& type);

    // Calls part(first, count) for each fragment of a value of that many units.
    template <class Part>
    void sized(std::size_t count, const schema::Type& type, Part&& part);

    // The place of an alternative, from 1. One behind the extension marker is followed by its value as an open type.
    void alternative(std::size_t place, const schema::Type& choice);
    void additionCount(std::size_t count);
    void openType(std::span<const std::uint8_t> encoded);

private:
    std::size_t fragment(std::size_t left);  // writes how many units follow now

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
