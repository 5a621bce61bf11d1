// Reads the elements of aligned PER from received octets.
//
// The first thing that is wrong makes the reader fail for good: from then on it answers zeros and empty values, so that
// callers look at failed() only at the end, and in their loops.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/h323/schema/type.h"

namespace asn1 {

class PerReader {
public:
    explicit PerReader(std::span<const std::uint8_t> octets);
    PerReader(std::span<const std::uint8_t> octets, PerReader& outer);  // of an open type inside of outer
    PerReader(const PerReader&) = delete;
    PerReader& operator=(const PerReader&) = delete;

    bool failed() const { return m_failed; }
    void fail() { m_failed = true; }
    std::size_t position() const { return m_bit; }

    std::uint64_t bits(unsigned count);  // up to 64
    bool flag() { return bits(1) != 0; }
    void align() { m_bit = (m_bit + 7) / 8 * 8; }
    std::span<const std::uint8_t> octets(std::size_t count);  // aligned
    void pass(std::size_t bits);

    std::uint64_t constrained(std::uint64_t range);  // 0 to range
    std::int64_t number(const schema::Type& type);
    std::size_t enumerated(const schema::Type& type);

    // Calls part(count) with the number of units that follow, once for each fragment of the value.
    template <class Part>
    void sized(const schema::Type& type, Part&& part);

    // Which alternative of a choice follows: its place from 1. One added behind the extension marker is an open type.
    struct Alternative {
        std::size_t place;
        bool added;
    };
    Alternative alternative(const schema::Type& choice);

    // Which components of a sequence follow: a bit for each of the root, lowest first; then, behind their values, those
    // that were added. These are open types.
    std::uint64_t components(const schema::Type& sequence);
    std::vector<bool> additions();

    // The complete encoding of some value. One that came in fragments is joined in the given buffer.
    std::span<const std::uint8_t> openType(std::vector<std::uint8_t>& joined);
    void passOpenType();

    // Guards one level of types that may nest in themselves: fails when there are too many.
    class Level {
    public:
        explicit Level(PerReader& reader);
        ~Level() { --m_depth; }

    private:
        int& m_depth;
    };

    // Tells that what was read takes this memory: fails when it is more than the length of the message can justify.
    void charge(std::size_t bytes);

private:
    struct Budget {
        std::size_t bytes = 0;
        int depth = 0;
    };
    struct Length {
        std::size_t count;
        bool more;
    };
    Length length();
    std::size_t smallNumber();  // as additions are counted

    std::span<const std::uint8_t> m_octets;
    std::size_t m_bit = 0;
    bool m_failed = false;
    Budget m_own;
    Budget& m_budget;
};

template <class Part>
void PerReader::sized(const schema::Type& type, Part&& part) {
    if (type.upper < 65536) {
        const std::size_t count = type.lower + constrained(type.upper - type.lower);
        if (!m_failed)
            part(count);
        return;
    }
    for (bool more = true; more && !m_failed;) {
        const Length fragment = length();
        more = fragment.more;
        if (!m_failed)
            part(fragment.count);
    }
}

// Walks over a value that nobody wants.
void skip(PerReader& reader, const schema::Type& type);

}  // namespace asn1
