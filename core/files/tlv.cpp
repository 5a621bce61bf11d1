#include "core/files/tlv.h"

#include <zlib.h>

#include <algorithm>

#include "core/log/eventLog.h"

namespace {

uint32_t littleEndian32(const uint8_t* bytes) {
    return bytes[0] | bytes[1] << 8 | bytes[2] << 16 | static_cast<uint32_t>(bytes[3]) << 24;
}

}  // namespace

CTlv::CTlv(const uint8_t* record, const uint8_t* bufferEnd) {
    if (bufferEnd - record < static_cast<ptrdiff_t>(HEADER))
        return;
    m_record = record;
    m_bufferEnd = bufferEnd;
}

TLV_Tag CTlv::tag() const {
    return littleEndian32(m_record);
}

uint32_t CTlv::length() const {
    return littleEndian32(m_record + 4);
}

const uint8_t* CTlv::end() const {
    return value() + std::min<size_t>(length(), m_bufferEnd - value());
}

uint64_t CTlv::number(size_t offset, size_t width) const {
    const size_t available = end() - value();
    uint64_t result = 0;
    for (size_t i = 0; i < width && offset + i < available; ++i)
        result |= static_cast<uint64_t>(value()[offset + i]) << (8 * i);
    return result;
}

std::string_view CTlv::text() const {
    return {reinterpret_cast<const char*>(value()), static_cast<size_t>(std::find(value(), end(), 0) - value())};
}

std::u16string CTlv::unicodeText() const {
    std::u16string text;
    while (m_record && shortValue(text.size()) != 0)
        text += static_cast<char16_t>(shortValue(text.size()));
    return text;
}

bool CTlv::verify(CTlv container) {
    const size_t size = container.end() - container.value();
    size_t covered = 0;
    for (CTlv record = nextTLVInContainer(container, container); record;
         record = nextTLVInContainer(container, record)) {
        const size_t offset = record.value() - container.value();
        if (record.length() > size - offset) {
            logFailure("CTlv::verify: TLV length corruption: length: %08x", record.length());
            return false;
        }
        covered = offset + (record.isContainer() ? 0 : record.length());
    }
    return covered == size;  // otherwise the remaining bytes are too few for a record
}

CTlv nextTLVInContainer(CTlv container, CTlv current) {
    if (!container || !current)
        return {};
    return {current.isContainer() ? current.value() : current.end(), container.end()};
}

CTlv findTLV_Next(CTlv container, CTlv current, TLV_Tag tag) {
    CTlv record = nextTLVInContainer(container, current);
    while (record && record.tag() != tag)
        record = nextTLVInContainer(container, record);
    return record;
}

CTlv findTLV(CTlv container, TLV_Tag tag) {
    return container && container.tag() == tag ? container : findTLV_Next(container, container, tag);
}

CTlv findTLV(CTlv container, TLV_Tag tag, std::string_view text) {
    CTlv record = findTLV(container, tag);
    while (record && record.text() != text)
        record = findTLV_Next(container, record, tag);
    return record;
}

CTlv findTLVn(CTlv container, TLV_Tag tag, int n) {
    if (n <= 0)
        return {};
    CTlv record = findTLV(container, tag);
    while (record && --n > 0)
        record = findTLV_Next(container, record, tag);
    return record;
}

uint32_t tlvChecksum(const uint8_t* begin, const uint8_t* end) {
    return static_cast<uint32_t>(crc32_z(0, begin, end - begin));
}

bool validateChecksum(CTlv container) {
    constexpr ptrdiff_t CHECKSUM_RECORD = CTlv::HEADER + 4;
    if (container.end() - container.value() < CHECKSUM_RECORD)
        return false;
    const CTlv last(container.end() - CHECKSUM_RECORD, container.end());
    return last.tag() == eTAG_TLV_CHECKSUM && last.length() == 4 &&
           last.longValue() == tlvChecksum(container.value(), last.address());
}
