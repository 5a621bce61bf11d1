// Builds a tree of records (tlv.h), and writes it to a file or reads it from one. The file has a checksum.
//
// Not thread-safe. Adding or removing a record invalidates all earlier CTlv of the buffer.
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
    explicit CTlvBuf(size_t capacity = 1024);  // in bytes; the buffer grows as needed

    // Begins a new tree, whose root is an empty container with this tag. Call this first on a new buffer.
    void reset(TLV_Tag containerTag);
    CTlv root() const { return {m_bytes.data(), m_bytes.data() + m_bytes.size()}; }

    // Appends an empty container to the root, and returns it. Returns a null record, and appends nothing, if the tag is
    // not that of a container.
    CTlv addEncapsTLV(TLV_Tag containerTag);

    // Appends a record to the root. The tag must not be that of a container. Numbers are stored in the size of their
    // type, but in at most four bytes. Texts and arrays are terminated by an element 0.
    template <std::integral Number>
    CTlv addPrimTLV(TLV_Tag tag, Number value) {
        return addRecord(tag, numberBytes(value));
    }
    CTlv addPrimTLV(TLV_Tag tag, std::string_view text) { return addRecord(tag, textBytes(text)); }
    CTlv addPrimTLV(TLV_Tag tag, std::u16string_view text) { return addRecord(tag, textBytes(text)); }
    CTlv addPrimTLV(TLV_Tag tag, std::span<const uint32_t> array) { return addRecord(tag, arrayBytes(array)); }

    // Appends a record to a container that is the root or a direct child of it. `container` stays valid.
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

    // Removes a record from the tree. Returns the number of removed bytes, or 0 if the tree has no such record.
    size_t removeTLV(CTlv record);

    void addChecksum();  // at the end of the root; replaces an earlier one
    // Adds a checksum and atomically replaces the file. Returns false on failure; the file then usually has its old
    // contents.
    bool fileWrite(const MachinePath& path);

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

    Bytes m_bytes;  // the root with its contents
};

// Reads a file and checks its length, checksum and records. Returns nullptr if it cannot be read or is corrupt.
std::unique_ptr<CTlvBuf> fileRead(const MachinePath& path);

// Reads a file without any check. Returns nullptr if it cannot be read.
std::unique_ptr<CTlvBuf> fileReadNS(const MachinePath& path);
