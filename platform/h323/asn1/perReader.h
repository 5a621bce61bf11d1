// Decodes the elements of aligned PER, the encoding of H.323 messages.
//
// Errors are sticky: after the first one the reader reads nothing more, and its results are meaningless. So callers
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
    // For the content of an open type that `outer` has read. It shares the limits of `outer` for memory and nesting,
    // but an error does not make `outer` fail.
    PerReader(std::span<const std::uint8_t> octets, PerReader& outer);
    PerReader(const PerReader&) = delete;
    PerReader& operator=(const PerReader&) = delete;

    bool failed() const { return m_failed; }
    void fail() { m_failed = true; }
    std::size_t position() const { return m_bit; }  // in bits

    std::uint64_t bits(unsigned count);  // at most 64
    bool flag() { return bits(1) != 0; }
    void align() { m_bit = (m_bit + 7) / 8 * 8; }             // skips to the next octet boundary
    std::span<const std::uint8_t> octets(std::size_t count);  // aligns first, unless `count` is 0
    void skipBits(std::size_t bits);

    std::uint64_t constrained(std::uint64_t range);  // a constrained whole number from 0 to `range`
    std::int64_t number(const schema::Type& type);
    std::size_t enumerated(const schema::Type& type);  // the enumerator's index; above Type::upper if it is unknown

    // Reads the length of a value, and calls part(count) to read that many characters, octets, bits or elements: once,
    // or for each fragment of a long value.
    template <class Part>
    void sized(const schema::Type& type, Part&& part);

    // Reads which alternative of a choice follows.
    struct Alternative {
        std::size_t alternative;  // from 1; above Type::fieldCount() if it is unknown
        bool added;               // it comes after the extension marker, so its value is an open type
    };
    Alternative alternative(const schema::Type& choice);

    // Reads which components of a sequence follow, as a bitmap with the first component in the lowest bit. It includes
    // the mandatory ones. An extensible sequence begins with a flag(): if it is true, call additions() after reading
    // the values of these components.
    std::uint64_t components(const schema::Type& sequence);
    std::vector<bool> additions();  // which components after the extension marker follow, as open types

    // Returns the content of an open type. If it is fragmented, it is reassembled in `joined`, which must be empty.
    std::span<const std::uint8_t> openType(std::vector<std::uint8_t>& joined);
    void skipOpenType();

    // Create one while reading a value that may contain others of its type. The reader fails if they are nested too
    // deeply.
    class NestingGuard {
    public:
        explicit NestingGuard(PerReader& reader);
        ~NestingGuard() { --m_depth; }

    private:
        int& m_depth;
    };

    // Call before allocating memory for a list whose length is in the message. The reader fails if that is too much for
    // a message of this size.
    void charge(std::size_t bytes);

private:
    struct Budget {
        std::size_t bytes = 0;
        int depth = 0;
    };
    struct Length {
        std::size_t count;
        bool more;  // another fragment follows
    };
    Length length();
    std::size_t smallNumber();  // a "normally small" number of X.691

    std::span<const std::uint8_t> m_octets;
    std::size_t m_bit = 0;
    bool m_failed = false;
    Budget m_ownBudget;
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

// Skips a value of this type.
void skip(PerReader& reader, const schema::Type& type);

}  // namespace asn1
