// Reads the elements of aligned PER, the coding of H.323 messages, from received octets.
//
// After the first error the reader has failed for good: it reads nothing more, and its results mean nothing. So callers
// need to check failed() only at the end, and in loops.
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
    // For an open type that `outer` has read. An error in it does not make `outer` fail.
    PerReader(std::span<const std::uint8_t> octets, PerReader& outer);
    PerReader(const PerReader&) = delete;
    PerReader& operator=(const PerReader&) = delete;

    bool failed() const { return m_failed; }
    void fail() { m_failed = true; }
    std::size_t position() const { return m_bit; }  // how many bits have been read

    std::uint64_t bits(unsigned count);  // at most 64
    bool flag() { return bits(1) != 0; }
    void align() { m_bit = (m_bit + 7) / 8 * 8; }             // goes on at the next whole octet
    std::span<const std::uint8_t> octets(std::size_t count);  // aligns first, unless `count` is 0
    void skipBits(std::size_t bits);                          // skips them

    std::uint64_t constrained(std::uint64_t range);  // a number from 0 to `range`
    std::int64_t number(const schema::Type& type);
    std::size_t enumerated(const schema::Type& type);  // place among the enumerators, from 0; an unknown one is higher

    // Reads the length of a value. Then part(count) must read so many characters, octets, bits or elements: it is
    // called once, or for each fragment of a long value.
    template <class Part>
    void sized(const schema::Type& type, Part&& part);

    // Which alternative of a choice follows.
    struct Alternative {
        std::size_t place;  // from 1; an unknown one is higher than Type::fieldCount()
        bool added;         // a later version of the protocol has added it, and its value is an open type
    };
    Alternative alternative(const schema::Type& choice);

    // Which components of a sequence follow, the mandatory ones included. The lowest bit is for the first component. An
    // extensible sequence begins with a flag(): true if additions() must be read after the values of these components.
    std::uint64_t components(const schema::Type& sequence);
    std::vector<bool> additions();  // which components of later versions follow, each as an open type

    // The octets of an open type. If it has come in fragments, they are put together in `joined`, which must be empty.
    std::span<const std::uint8_t> openType(std::vector<std::uint8_t>& joined);
    void skipOpenType();  // skips it

    // Make one while you read a value that may contain others of its type. The reader fails when they are nested too
    // deeply.
    class Level {
    public:
        explicit Level(PerReader& reader);
        ~Level() { --m_depth; }

    private:
        int& m_depth;
    };

    // Call it before memory is taken for what the message announces. The reader fails when that is too much for a
    // message of this length.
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
    std::size_t smallNumber();  // the form in which the number of additions is written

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

// Reads a value of this type and forgets it.
void skip(PerReader& reader, const schema::Type& type);

}  // namespace asn1
