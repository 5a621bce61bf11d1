// One record of tag, length and value, seen in the buffer that holds it, and the search through such records.
//
// A record is a 32-bit tag, the 32-bit length of its value and the value, little-endian, without alignment. The value
// of a container is a sequence of whole records. "Next" and "first" mean the order of the bytes: a container, then what
// is in it, then what follows it.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/files/tlvTags.h"

// Valid until its buffer grows, shrinks or goes. No accessor reads behind the buffer or the value, whatever the length
// says: missing bytes are 0.
class CTlv {
public:
    static constexpr size_t HEADER = 8;

    CTlv() = default;  // no record: what a search without a result answers
    CTlv(const uint8_t* record, const uint8_t* bufferEnd);

    explicit operator bool() const { return m_record != nullptr; }
    bool operator==(const CTlv&) const = default;

    TLV_Tag tag() const;
    uint32_t length() const;  // as the record states it
    bool isContainer() const { return isContainerTag(tag()); }
    const uint8_t* address() const { return m_record; }
    const uint8_t* value() const { return m_record + HEADER; }
    const uint8_t* end() const;  // behind the value

    uint8_t byteValue() const { return static_cast<uint8_t>(number(0, 1)); }
    uint16_t shortValue(size_t index = 0) const { return static_cast<uint16_t>(number(2 * index, 2)); }
    int16_t signedShortValue() const { return static_cast<int16_t>(shortValue()); }
    uint32_t longValue(size_t index = 0) const { return static_cast<uint32_t>(number(4 * index, 4)); }
    uint64_t longLongValue() const { return number(0, 8); }
    std::string_view text() const;       // the value of an 8-bit string, up to its terminator
    std::u16string unicodeText() const;  // that of a 16-bit one; empty when there is no record

    // Whether every record below a container ends inside it.
    static bool verify(CTlv container);

private:
    uint64_t number(size_t offset, size_t width) const;

    const uint8_t* m_record = nullptr;
    const uint8_t* m_bufferEnd = nullptr;
};

CTlv nextTLVInContainer(CTlv container, CTlv current);
CTlv findTLV(CTlv container, TLV_Tag tag);  // the container itself first
CTlv findTLV(CTlv container, TLV_Tag tag, std::string_view text);
CTlv findTLV_Next(CTlv container, CTlv current, TLV_Tag tag);
CTlv findTLVn(CTlv container, TLV_Tag tag, int n);  // from 1

// The checksum of files: CRC-32 as of zlib.
uint32_t tlvChecksum(const uint8_t* begin, const uint8_t* end);

// Whether the last record holds the right checksum of all that precedes it.
bool validateChecksum(CTlv container);
