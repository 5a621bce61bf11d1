#include "platform/h323/q931/q931Coding.h"

#include <algorithm>

#include "platform/octets/octetReader.h"

namespace {
constexpr std::uint8_t CALL_CONTROL = 0x08;      // the protocol discriminator of Q.931
constexpr std::uint8_t ASN1_INFORMATION = 0x05;  // the protocol discriminator in the user-user element
constexpr std::uint8_t USER_USER = 0x7E;
constexpr std::size_t MAX_ELEMENT_LENGTH = 255;
constexpr std::size_t MAX_USER_USER_LENGTH = 65535;  // only this element has a 16-bit length
constexpr std::uint8_t CALLED_SIDE = 0x80;
constexpr std::uint8_t SINGLE_OCTET = 0x80;  // an element without length or content

StackStatus addUserInformation(const h225::H323_UserInformation& information, std::vector<std::uint8_t>& encoded) {
    std::vector<std::uint8_t> content;
    if (const StackStatus status = asn1_encode_pdu(information, content); status != stackSuccess)
        return status;
    const std::size_t length = content.size() + 1;
    if (length > MAX_USER_USER_LENGTH)
        return stackUnencodable;
    encoded.insert(encoded.end(), {USER_USER, static_cast<std::uint8_t>(length >> 8), static_cast<std::uint8_t>(length),
                                   ASN1_INFORMATION});
    encoded.insert(encoded.end(), content.begin(), content.end());
    return stackSuccess;
}

// Tracks the codeset of the information elements. Shift elements change it, for the next element (non-locking) or for
// all that follow (locking).
class CodeSet {
public:
    void onSingleOctetElement(std::uint8_t octet) {
        constexpr std::uint8_t SHIFT = 0x90;
        constexpr std::uint8_t NON_LOCKING = 0x08;
        constexpr std::uint8_t CODE_SET = 0x07;
        const bool shift = (octet & ~(NON_LOCKING | CODE_SET)) == SHIFT;
        m_next = shift ? octet & CODE_SET : m_locked;
        if (shift && !(octet & NON_LOCKING))
            m_locked = m_next;
    }
    // Returns true if this element is in codeset 0, that of Q.931.
    bool onElement() {
        const bool standard = m_next == 0;
        m_next = m_locked;
        return standard;
    }

private:
    std::uint8_t m_locked = 0;
    std::uint8_t m_next = 0;
};

StackStatus readUserInformation(std::span<const std::uint8_t> content, Q931Message& message) {
    if (content.empty() || content[0] != ASN1_INFORMATION || message.userInformation)
        return stackSuccess;  // not ASN.1, or a repeated element
    return asn1_decode_pdu(content.subspan(1), message.userInformation.emplace());
}
}  // namespace

StackStatus q931_build_message(const Q931Message& message, std::vector<std::uint8_t>& encoded, std::size_t limit) {
    const std::uint8_t side = message.fromCalledSide ? CALLED_SIDE : 0;
    encoded = {CALL_CONTROL, 2, static_cast<std::uint8_t>((message.callReference >> 8 & 0x7F) | side),
               static_cast<std::uint8_t>(message.callReference), static_cast<std::uint8_t>(message.type)};

    std::vector<const Q931InformationElement*> ordered;  // Q.931 requires ascending numbers
    for (const Q931InformationElement& element : message.elements)
        ordered.push_back(&element);
    std::stable_sort(ordered.begin(), ordered.end(),
                     [](const auto* a, const auto* b) { return a->element < b->element; });
    for (const Q931InformationElement* element : ordered) {
        if (element->content.size() > MAX_ELEMENT_LENGTH)
            return stackUnencodable;
        encoded.insert(encoded.end(), {static_cast<std::uint8_t>(element->element),
                                       static_cast<std::uint8_t>(element->content.size())});
        encoded.insert(encoded.end(), element->content.begin(), element->content.end());
    }
    if (message.userInformation)
        if (const StackStatus status = addUserInformation(*message.userInformation, encoded); status != stackSuccess)
            return status;
    return encoded.size() <= limit ? stackSuccess : stackUnencodable;
}

StackStatus q931_parse_message(std::span<const std::uint8_t> encoded, Q931Message& message) {
    message = {};
    OctetReader reader(encoded);
    if (reader.u8() != CALL_CONTROL)
        return stackMalformed;
    const std::size_t referenceLength = reader.u8();
    if (referenceLength > 2)
        return stackMalformed;
    if (const std::size_t reference = reader.number(referenceLength); referenceLength != 0) {
        const std::size_t sideBit = std::size_t{CALLED_SIDE} << 8 * (referenceLength - 1);
        message.fromCalledSide = reference & sideBit;
        message.callReference = static_cast<std::uint16_t>(reference & (sideBit - 1));
    }
    message.type = static_cast<Q931Type>(reader.u8());

    CodeSet codeSet;
    while (!reader.atEnd() && !reader.failed()) {
        const auto number = reader.u8();
        if (number & SINGLE_OCTET) {
            codeSet.onSingleOctetElement(number);
            continue;
        }
        const bool standard = codeSet.onElement();
        const bool userUser = standard && number == USER_USER;
        const auto content = reader.take(reader.number(userUser ? 2 : 1));
        if (reader.failed())
            break;
        if (userUser) {
            if (const StackStatus status = readUserInformation(content, message); status != stackSuccess)
                return status;
        } else if (standard) {
            message.elements.push_back({static_cast<Q931Element>(number), {content.begin(), content.end()}});
        }
    }
    return reader.failed() ? stackMalformed : stackSuccess;
}
