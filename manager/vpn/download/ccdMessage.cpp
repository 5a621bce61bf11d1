#include "manager/vpn/download/ccdMessage.h"

#include "platform/octets/octetWriter.h"

namespace {

constexpr uint32_t MAGIC = 0x80434344;  // 0x80 and the letters "CCD"
// The message types. A notice and a password request have a short header, which begins with the type. All other
// messages have a long header, which begins with MAGIC.
constexpr uint8_t NOTICE = 0x01, PASSWORD_REQUEST = 0x81;
constexpr uint8_t STATUS = 4, REQUEST = 5, POLICY = 6, LIST = 7, END = 8;

// The fields of the phone's request, and those in a notice. Each has a tag, a length and a value.
enum Tag : uint8_t {
    TEXT_2 = 2,  // always empty
    USER = 3,
    PASSWORD = 4,
    FLAG_17 = 17,   // always 0
    FIELD_18 = 18,  // may precede the text of a notice
    NOTICE_TEXT = 64,
    NOTICE_ACCEPTED = 66,
    PRODUCT = 67,
    VERSION = 68,
    NOTICE_ANSWER = 70,
    PHONE_MAC = 96,
    FLAG_97 = 97,  // always 1
};

bool hasShortHeader(uint8_t firstOctet) {
    return (firstOctet & 0x7f) == NOTICE;
}

// A notice contains another complete message, which has the text.
std::string textOfNotice(OctetReader body) {
    constexpr size_t MAX_LENGTH = 1023;
    body.skip(body.u8());
    if (body.u32() != MAGIC)
        return {};
    body.skip(CCD_HEADER - 4);
    while (!body.atEnd()) {
        const uint8_t tag = body.u8();
        const OctetView value = body.take(body.u16());
        if (tag == NOTICE_TEXT)
            return std::string(textOf(value)).substr(0, MAX_LENGTH);
        if (tag != FIELD_18)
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
    const bool hasLongHeader = first == MAGIC >> 24;
    reader.skip(hasLongHeader ? 9 : 2);
    const size_t length = reader.u16();
    if (reader.failed() || (!hasLongHeader && !hasShortHeader(first)))
        return std::nullopt;
    return std::max(length, CCD_HEADER);
}

std::optional<CcdMessage> readCcdMessage(OctetView message) {
    OctetReader reader(message);
    CcdMessage read;
    if (hasShortHeader(reader.peek())) {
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
    const auto addText = [&](uint8_t tag, const std::string& value) {
        request.u8(tag).u16(value.size() + 1).text(value).u8(0);
    };
    addText(USER, login.user);
    addText(PASSWORD, login.password);
    addText(TEXT_2, "");
    addText(PRODUCT, "ZERAVIZERI");
    request.u8(FLAG_17).u16(1).u8(0);
    request.u8(PHONE_MAC).u16(MAC_OCTETS).append(login.phoneMac).zeros(MAC_OCTETS - login.phoneMac.size());
    for (const uint8_t flag : {NOTICE_ACCEPTED, NOTICE_ANSWER, FLAG_97})
        request.u8(flag).u16(1).u8(1);
    request.u8(VERSION).u16(8).littleEndian(2, 2).littleEndian(8, 2).text("253").u8(0);
    return request.setNumber(9, request.size(), 2).take();
}
