// Reads and searches records of tag, length and value ("TLV"), as in the files of settings, contacts and calls.
//
// A record has a 32-bit tag, the 32-bit length of its value, and the value, all little-endian. The value of a container
// is a sequence of records. Searches are depth-first: a container, then its contents, then the next record.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/files/tlvTags.h"

// Points to a record in a buffer, until the buffer changes or is destroyed. Bytes beyond the end of the value or of the
// buffer read as 0.
class CTlv {
public:
    static constexpr size_t HEADER = 8;

    // A null record, which searches return if they find nothing. Of the functions that read a record, only
    // unicodeText() may be called for it, and returns an empty text.
    CTlv() = default;
    CTlv(const uint8_t* record, const uint8_t* bufferEnd);  // a null record if the buffer is too short for the header

    explicit operator bool() const { return m_record != nullptr; }
    bool operator==(const CTlv&) const = default;

    TLV_Tag tag() const;
    uint32_t length() const;  // of the value, as the record claims
    bool isContainer() const { return isContainerTag(tag()); }
    const uint8_t* address() const { return m_record; }
    const uint8_t* value() const { return m_record + HEADER; }
    const uint8_t* end() const;  // the first byte after the value, or the end of the buffer if that comes first

    uint8_t byteValue() const { return static_cast<uint8_t>(number(0, 1)); }
    uint16_t shortValue(size_t index = 0) const { return static_cast<uint16_t>(number(2 * index, 2)); }
    int16_t signedShortValue() const { return static_cast<int16_t>(shortValue()); }
    uint32_t longValue(size_t index = 0) const { return static_cast<uint32_t>(number(4 * index, 4)); }
    uint64_t longLongValue() const { return number(0, 8); }
    std::string_view text() const;       // an 8-bit text, up to the first 0
    std::u16string unicodeText() const;  // a 16-bit text, up to the first 0

    // Checks the contents, but not the container's own length. Returns false if a record is truncated, or if bytes are
    // left over.
    static bool verify(CTlv container);

private:
    uint64_t number(size_t offset, size_t width) const;

    const uint8_t* m_record = nullptr;
    const uint8_t* m_bufferEnd = nullptr;
};

CTlv nextTLVInContainer(CTlv container, CTlv current);  // the record after `current`, in depth-first order
CTlv findTLV(CTlv container, TLV_Tag tag);              // the first record with the tag; may be the container itself
CTlv findTLV(CTlv container, TLV_Tag tag, std::string_view text);  // the first record with this tag and text
CTlv findTLV_Next(CTlv container, CTlv current, TLV_Tag tag);      // the first record with the tag after `current`
CTlv findTLVn(CTlv container, TLV_Tag tag, int n);                 // the nth record with the tag, counted from 1

uint32_t tlvChecksum(const uint8_t* begin, const uint8_t* end);  // CRC-32, as zlib computes it

// Returns whether the last record of a container is a valid checksum of all records before it.
bool validateChecksum(CTlv container);
