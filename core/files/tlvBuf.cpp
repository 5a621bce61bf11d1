#include "core/files/tlvBuf.h"

#include <filesystem>
#include <fstream>

#include "core/log/eventLog.h"
#include "platform/files/atomicWrite.h"

CTlvBuf::CTlvBuf(size_t capacity) {
    m_bytes.reserve(capacity);
}

void CTlvBuf::reset(TLV_Tag containerTag) {
    m_bytes.clear();
    appendNumber(m_bytes, containerTag, 4);
    appendNumber(m_bytes, 0, 4);
}

CTlv CTlvBuf::addEncapsTLV(TLV_Tag containerTag) {
    return isContainerTag(containerTag) ? addRecord(containerTag, {}) : CTlv();
}

void CTlvBuf::appendNumber(Bytes& bytes, uint32_t value, size_t width) {
    for (size_t i = 0; i < width; ++i)
        bytes.push_back(static_cast<uint8_t>(value >> (8 * i)));
}

CTlvBuf::Bytes CTlvBuf::textBytes(std::string_view text) {
    Bytes bytes(text.begin(), text.end());
    bytes.push_back(0);
    return bytes;
}

CTlvBuf::Bytes CTlvBuf::textBytes(std::u16string_view text) {
    Bytes bytes;
    for (UNICODE_CHAR unit : text)
        appendNumber(bytes, unit, 2);
    appendNumber(bytes, 0, 2);
    return bytes;
}

CTlvBuf::Bytes CTlvBuf::arrayBytes(std::span<const uint32_t> array) {
    Bytes bytes;
    for (uint32_t element : array)
        appendNumber(bytes, element, 4);
    appendNumber(bytes, 0, 4);
    return bytes;
}

void CTlvBuf::changeLength(size_t container, ptrdiff_t change) {
    Bytes length;
    appendNumber(length, static_cast<uint32_t>(recordAt(container).length() + change), 4);
    std::copy(length.begin(), length.end(), m_bytes.begin() + container + 4);
}

CTlv CTlvBuf::insertRecord(size_t offset, TLV_Tag tag, const Bytes& value) {
    Bytes record;
    record.reserve(CTlv::HEADER + value.size());
    appendNumber(record, tag, 4);
    appendNumber(record, static_cast<uint32_t>(value.size()), 4);
    record.insert(record.end(), value.begin(), value.end());
    m_bytes.insert(m_bytes.begin() + offset, record.begin(), record.end());
    changeLength(0, record.size());
    return recordAt(offset);
}

CTlv CTlvBuf::addRecord(TLV_Tag tag, const Bytes& value) {
    return insertRecord(m_bytes.size(), tag, value);
}

CTlv CTlvBuf::addRecord(CTlv& container, TLV_Tag tag, const Bytes& value) {
    const size_t containerOffset = container.address() - m_bytes.data();
    const CTlv added = insertRecord(container.end() - m_bytes.data(), tag, value);
    if (containerOffset != 0)  // the length of the root is already updated
        changeLength(containerOffset, CTlv::HEADER + value.size());
    container = recordAt(containerOffset);
    return added;
}

size_t CTlvBuf::removeTLV(CTlv record) {
    return removeBelow(0, record.address() - m_bytes.data());
}

size_t CTlvBuf::removeBelow(size_t container, size_t record) {
    size_t removed = 0;
    const size_t end = recordAt(container).end() - m_bytes.data();
    for (size_t child = container + CTlv::HEADER; !removed && child + CTlv::HEADER <= end;) {
        const size_t next = recordAt(child).end() - m_bytes.data();
        if (child == record) {
            removed = next - child;
            m_bytes.erase(m_bytes.begin() + child, m_bytes.begin() + next);
        } else if (recordAt(child).isContainer()) {
            removed = removeBelow(child, record);
        }
        child = next;
    }
    if (removed)
        changeLength(container, -static_cast<ptrdiff_t>(removed));
    return removed;
}

void CTlvBuf::addChecksum() {
    CTlv old = findTLV(root(), eTAG_TLV_CHECKSUM);
    while (old && removeTLV(old) > 0)
        old = findTLV(root(), eTAG_TLV_CHECKSUM);
    addPrimTLV(eTAG_TLV_CHECKSUM, tlvChecksum(root().value(), m_bytes.data() + m_bytes.size()));
}

bool CTlvBuf::fileWrite(const MachinePath& path) {
    addChecksum();
    return atomicWrite(path, {reinterpret_cast<const char*>(m_bytes.data()), m_bytes.size()});
}

std::unique_ptr<CTlvBuf> fileReadNS(const MachinePath& path) {
    std::ifstream file(path, std::ios::binary);
    std::error_code error;
    const uintmax_t size = std::filesystem::file_size(path, error);
    if (!file || error)
        return nullptr;
    auto buffer = std::make_unique<CTlvBuf>(0);
    buffer->m_bytes.resize(size);
    if (!file.read(reinterpret_cast<char*>(buffer->m_bytes.data()), static_cast<std::streamsize>(size)))
        return nullptr;
    return buffer;
}

std::unique_ptr<CTlvBuf> fileRead(const MachinePath& path) {
    auto buffer = fileReadNS(path);
    if (!buffer)
        return nullptr;
    const CTlv root = buffer->root();
    const size_t size = buffer->bytes().size();
    if (!root || CTlv::HEADER + root.length() != size) {
        logFailure("fileRead:  file size mismatch: TLV: %08x File: %08zx", root ? root.length() : 0, size);
        return nullptr;
    }
    if (!validateChecksum(root)) {
        logFailure("fileRead:  Checksum Failed");
        return nullptr;
    }
    if (!CTlv::verify(root)) {
        logFailure("fileRead:  Integrity Check Failed");
        return nullptr;
    }
    return buffer;
}
