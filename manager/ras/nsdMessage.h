// The call servers' own messages, as they travel in the non-standard parameters of RAS and call signalling.
#pragma once

#include <cstddef>
#include <optional>
#include <utility>

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

class NsdMessage {
public:
    // --- To the call server; none when a value lies outside of what the message admits ---
    static std::optional<asn1::OctetString> encode(const nsd::NonStandardDataMessage& message);
    static std::optional<h225::NonStandardParameter> forNonStandardParameter(
        const nsd::NonStandardDataMessage& message);

    // Under one of identifiers::endpointAlgorithms, as encrypted contents go.
    static std::optional<h225::NonStandardParameter> forAlgorithm(const nsd::NonStandardDataMessage& message,
                                                                  size_t index);

    // --- From the call server ---
    static std::optional<NsdMessage> fromNonStandard(const h225::NonStandardParameter& parameter);  // none if foreign

    // None when it is damaged, or brings a list of buttons that is empty.
    std::optional<nsd::NonStandardDataMessage> decode() const;

    // Both steps at once.
    static std::optional<nsd::NonStandardDataMessage> read(const std::optional<h225::NonStandardParameter>& parameter) {
        const std::optional<NsdMessage> message = parameter ? fromNonStandard(*parameter) : std::nullopt;
        return message ? message->decode() : std::nullopt;
    }

    // The same where only one kind of message is of use.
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
