// A tree of records that grows as they are added, and its file: written whole with a checksum, read whole and checked.
//
// Paths are the machine's own (see phonePath). A buffer belongs to one task at a time.
#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/files/tlv.h"
#include "core/text/unicodeChar.h"
#include "platform/files/phonePath.h"

class CTlvBuf {
public:
    explicit CTlvBuf(size_t capacity = 1024);

    void reset(TLV_Tag containerTag);  // an empty outer record, the root: first call on a new buffer
    CTlv root() const { return {m_bytes.data(), m_bytes.data() + m_bytes.size()}; }

    // Appends an empty container to the root: none when the tag is no container's.
    CTlv addEncapsTLV(TLV_Tag containerTag);

    // Appends a record to the root. Numbers keep the width of their type, but never more than four bytes; texts and
    // arrays are stored with a terminating 0.
    template <std::integral Number>
    CTlv addPrimTLV(TLV_Tag tag, Number value) {
        return addRecord(tag, numberBytes(value));
    }
    CTlv addPrimTLV(TLV_Tag tag, std::string_view text) { return addRecord(tag, textBytes(text)); }
    CTlv addPrimTLV(TLV_Tag tag, std::u16string_view text) { return addRecord(tag, textBytes(text)); }
    CTlv addPrimTLV(TLV_Tag tag, std::span<const uint32_t> array) { return addRecord(tag, arrayBytes(array)); }

    // Appends a record to a container directly below the root. The buffer may move: the container is updated.
    template <std::integral Number>
    CTlv addPrimTLV(CTlv& container, TLV_Tag tag, Number value) {
        return addRecord(container, tag, numberBytes(value));
    }
    CTlv addPrimTLV(CTlv& container, TLV_Tag tag, std::string_view text) {
        return addRecord(container, tag, textBytes(text));
    }
    CTlv addPrimTLV(CTlv& container, TLV_Tag tag, std::u16string_view text) {
        return addRecord(container, tag, textBytes(text));
    }
    CTlv addPrimTLV(CTlv& container, TLV_Tag tag, std::span<const uint32_t> array) {
        return addRecord(container, tag, arrayBytes(array));
    }

    // Removes a record found anywhere below the root: the bytes removed, 0 when it is not there.
    size_t removeTLV(CTlv record);

    void addChecksum();                       // in place of any other, at the end of the root
    bool fileWrite(const MachinePath& path);  // with a checksum; false: the old file is still there

    std::span<const uint8_t> bytes() const { return m_bytes; }

private:
    friend std::unique_ptr<CTlvBuf> fileReadNS(const MachinePath& path);

    using Bytes = std::vector<uint8_t>;
    template <std::integral Number>
    static Bytes numberBytes(Number value) {
        Bytes bytes;
        appendNumber(bytes, static_cast<uint32_t>(value), std::min<size_t>(sizeof value, 4));
        return bytes;
    }
    static void appendNumber(Bytes& bytes, uint32_t value, size_t width);
    static Bytes textBytes(std::string_view text);
    static Bytes textBytes(std::u16string_view text);
    static Bytes arrayBytes(std::span<const uint32_t> array);

    CTlv addRecord(TLV_Tag tag, const Bytes& value);
    CTlv addRecord(CTlv& container, TLV_Tag tag, const Bytes& value);
    CTlv insertRecord(size_t offset, TLV_Tag tag, const Bytes& value);
    size_t removeBelow(size_t container, size_t record);
    CTlv recordAt(size_t offset) const { return {m_bytes.data() + offset, m_bytes.data() + m_bytes.size()}; }
    void changeLength(size_t container, ptrdiff_t change);

    Bytes m_bytes;  // the root and nothing behind it
};

// The file after all checks: exactly one record, its checksum right, every record inside it. Null on any failure.
std::unique_ptr<CTlvBuf> fileRead(const MachinePath& path);

// The file as it is, without a check. Null when it cannot be read.
std::unique_ptr<CTlvBuf> fileReadNS(const MachinePath& path);
