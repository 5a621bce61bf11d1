// Encodes and decodes the call server's proprietary messages ("NSD", non-standard data), which are embedded in RAS and
// Q.931 messages.
#pragma once

#include <cstddef>
#include <optional>
#include <utility>

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

class NsdMessage {
public:
    // --- To the call server. These return std::nullopt if a value in the message is out of range. ---
    static std::optional<asn1::OctetString> encode(const nsd::NonStandardDataMessage& message);
    // Encodes the message as a parameter of a RAS or Q.931 message.
    static std::optional<h225::NonStandardParameter> forNonStandardParameter(
        const nsd::NonStandardDataMessage& message);

    // The same for a message whose contents the caller has encrypted. `index` identifies the encryption algorithm in
    // identifiers::endpointAlgorithms. Also returns std::nullopt if the index is too large.
    static std::optional<h225::NonStandardParameter> forAlgorithm(const nsd::NonStandardDataMessage& message,
                                                                  size_t index);

    // --- From the call server ---
    // Returns std::nullopt if the parameter contains no such message.
    static std::optional<NsdMessage> fromNonStandard(const h225::NonStandardParameter& parameter);

    // Returns std::nullopt if the message is malformed, or its list of buttons is empty.
    std::optional<nsd::NonStandardDataMessage> decode() const;

    // Combines fromNonStandard() and decode(). Returns std::nullopt if either fails or there is no parameter.
    static std::optional<nsd::NonStandardDataMessage> read(const std::optional<h225::NonStandardParameter>& parameter) {
        const std::optional<NsdMessage> message = parameter ? fromNonStandard(*parameter) : std::nullopt;
        return message ? message->decode() : std::nullopt;
    }

    // Like read(), but also returns std::nullopt if the message is not of the type `Content`.
    template <class Content>
    static std::optional<Content> contentOf(const std::optional<h225::NonStandardParameter>& parameter) {
        std::optional<nsd::NonStandardDataMessage> message = read(parameter);
        Content* content = message ? std::get_if<Content>(&*message) : nullptr;
        return content ? std::optional(std::move(*content)) : std::nullopt;
    }

private:
    explicit NsdMessage(asn1::OctetString encoded) : m_encoded(std::move(encoded)) {}

    asn1::OctetString m_encoded;
};
