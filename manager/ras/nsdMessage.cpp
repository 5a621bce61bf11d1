#include "manager/ras/nsdMessage.h"

#include "core/log/eventLog.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"

namespace {

std::optional<h225::NonStandardParameter> makeParameter(const asn1::ObjectIdentifier& identifier,
                                                        const nsd::NonStandardDataMessage& message) {
    std::optional<asn1::OctetString> encoded = NsdMessage::encode(message);
    if (!encoded)
        return std::nullopt;
    return h225::NonStandardParameter{identifier, std::move(*encoded)};
}

// Returns nullptr if the message has no list of buttons.
const std::vector<nsd::ButtonRecord>* buttonsOf(const nsd::NonStandardDataMessage& message) {
    if (const auto* accepted = std::get_if<nsd::LoginAccepted>(&message))
        return accepted->buttonInfo ? &*accepted->buttonInfo : nullptr;
    if (const auto* update = std::get_if<nsd::LoginInfoUpdate>(&message))
        return std::get_if<std::vector<nsd::ButtonRecord>>(update);
    return nullptr;
}
}  // namespace

std::optional<asn1::OctetString> NsdMessage::encode(const nsd::NonStandardDataMessage& message) {
    asn1::OctetString encoded;
    if (asn1_encode_pdu(message, encoded) != stackSuccess)
        return std::nullopt;
    return encoded;
}

std::optional<h225::NonStandardParameter> NsdMessage::forNonStandardParameter(
    const nsd::NonStandardDataMessage& message) {
    return makeParameter(identifiers::nonStandardData, message);
}

std::optional<h225::NonStandardParameter> NsdMessage::forAlgorithm(const nsd::NonStandardDataMessage& message,
                                                                   size_t index) {
    if (index >= identifiers::endpointAlgorithms.size())
        return std::nullopt;
    return makeParameter(identifiers::endpointAlgorithms[index], message);
}

std::optional<NsdMessage> NsdMessage::fromNonStandard(const h225::NonStandardParameter& parameter) {
    const auto* identifier = std::get_if<asn1::ObjectIdentifier>(&parameter.nonStandardIdentifier);
    if (!identifier ||
        (*identifier != identifiers::nonStandardData && *identifier != identifiers::signallingNonStandardData))
        return std::nullopt;
    return NsdMessage(parameter.data);
}

std::optional<nsd::NonStandardDataMessage> NsdMessage::decode() const {
    nsd::NonStandardDataMessage message;
    if (asn1_decode_pdu(m_encoded, message) != stackSuccess) {
        logFailure("qjsDecode failed....");
        return std::nullopt;
    }
    if (const auto* buttons = buttonsOf(message); buttons && buttons->empty())
        return std::nullopt;
    return message;
}
