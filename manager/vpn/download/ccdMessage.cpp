#include "manager/vpn/download/ccdMessage.h"

#include "platform/octets/octetWriter.h"

namespace {

constexpr uint32_t MAGIC = 0x80434344;                     // and "CCD"
constexpr uint8_t NOTICE = 0x01, PASSWORD_REQUEST = 0x81;  // these two have a shorter header
constexpr uint8_t STATUS = 4, REQUEST = 5, POLICY = 6, LIST = 7, END = 8;

bool isShort(uint8_t first) {
    return (first & 0x7f) == NOTICE;
}

// A notice contains another complete message, which has the text.
std::string textOfNotice(OctetReader body) {
    constexpr uint8_t SKIPPED = 18, TEXT = 64;
    constexpr size_t MAX_LENGTH = 1023;
    body.skip(body.u8());
    if (body.u32() != MAGIC)
        return {};
    body.skip(CCD_HEADER - 4);
    while (!body.atEnd()) {
        const uint8_t tag = body.u8();
        const OctetView value = body.take(body.u16());
        if (tag == TEXT)
            return std::string(textOf(value)).substr(0, MAX_LENGTH);
        if (tag != SKIPPED)
            break;
    }
    return {};
}

CcdMessage::Kind kindOf(uint8_t type) {
    switch (type) {
        case STATUS:
            return CcdMessage::Kind::status;
        case POLICY:
            return CcdMessage::Kind::policy;
        case LIST:
            return CcdMessage::Kind::list;
        case END:
            return CcdMessage::Kind::end;
        default:
            return CcdMessage::Kind::unknown;
    }
}

}  // namespace

std::optional<size_t> ccdLength(OctetView header) {
    OctetReader reader(header);
    const uint8_t first = reader.peek();
    const bool isLong = first == MAGIC >> 24;
    reader.skip(isLong ? 9 : 2);
    const size_t length = reader.u16();
    if (reader.failed() || (!isLong && !isShort(first)))
        return std::nullopt;
    return std::max(length, CCD_HEADER);
}

std::optional<CcdMessage> readCcdMessage(OctetView message) {
    OctetReader reader(message);
    CcdMessage read;
    if (isShort(reader.peek())) {
        read.kind = reader.u8() == NOTICE ? CcdMessage::Kind::notice : CcdMessage::Kind::passwordRequest;
        read.id = reader.u8();
        reader.skip(2);
        if (read.kind == CcdMessage::Kind::notice)
            read.text = textOfNotice(reader);
        return read;
    }
    if (reader.u32() != MAGIC)
        return std::nullopt;
    reader.skip(3);
    read.kind = kindOf(reader.u8());
    read.id = reader.u8();
    reader.skip(2);
    if (read.kind == CcdMessage::Kind::status) {
        reader.skip(3);
        read.reason = reader.u8();
    } else if (read.kind == CcdMessage::Kind::policy) {
        const OctetView rest = reader.rest();
        read.policy.assign(rest.begin(), rest.end());
    }
    return reader.failed() ? std::nullopt : std::optional(read);
}

std::vector<uint8_t> ccdRequest(const CcdLogin& login, uint8_t answeredId) {
    constexpr size_t MAC_OCTETS = 16;
    OctetWriter request;
    request.u32(MAGIC).u24(0x010101).u8(REQUEST).u8(answeredId).u16(0);
    const auto text = [&](uint8_t tag, const std::string& value) {
        request.u8(tag).u16(value.size() + 1).text(value).u8(0);
    };
    text(3, login.user);
    text(4, login.password);
    text(2, "");
    text(67, "ZERAVIZERI");
    request.u8(17).u16(1).u8(0);
    request.u8(96).u16(MAC_OCTETS).append(login.phoneMac).zeros(MAC_OCTETS - login.phoneMac.size());
    for (const uint8_t accepted : {66, 70, 97})
        request.u8(accepted).u16(1).u8(1);
    request.u8(68).u16(8).littleEndian(2, 2).littleEndian(8, 2).text("253").u8(0);
    return request.setNumber(9, request.size(), 2).take();
}
