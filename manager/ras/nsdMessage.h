// Encodes and decodes the call servers' own messages ("NSD", non-standard data), which travel inside of RAS and Q.931
// messages.
#pragma once

#include <cstddef>
#include <optional>
#include <utility>

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

class NsdMessage {
public:
    // --- To the call server. None: a value in the message is not allowed there. ---
    static std::optional<asn1::OctetString> encode(const nsd::NonStandardDataMessage& message);
    static std::optional<h225::NonStandardParameter> forNonStandardParameter(
        const nsd::NonStandardDataMessage& message);

    // The same for a message whose contents the caller has encrypted. `index` tells by which algorithm: its place in
    // identifiers::endpointAlgorithms. Also none if there is no such place.
    static std::optional<h225::NonStandardParameter> forAlgorithm(const nsd::NonStandardDataMessage& message,
                                                                  size_t index);

    // --- From the call server ---
    // None when the parameter holds no such message.
    static std::optional<NsdMessage> fromNonStandard(const h225::NonStandardParameter& parameter);

    // None when the message is damaged, or its list of buttons is empty.
    std::optional<nsd::NonStandardDataMessage> decode() const;

    // fromNonStandard() and decode() in one. None when either fails or there is no parameter.
    static std::optional<nsd::NonStandardDataMessage> read(const std::optional<h225::NonStandardParameter>& parameter) {
        const std::optional<NsdMessage> message = parameter ? fromNonStandard(*parameter) : std::nullopt;
        return message ? message->decode() : std::nullopt;
    }

    // As read(), but also none when the message is of another kind than `Content`.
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
