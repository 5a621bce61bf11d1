// Decodes IKE messages. Rejects messages that have a payload of an unknown type or a truncated one.
#pragma once

#include <optional>

#include "manager/vpn/ike/message/isakmpMessage.h"

struct IsakmpEnvelope {
    IsakmpHeader header;
    uint8_t firstPayload = 0;
    OctetView body;  // the payloads, perhaps encrypted, without any octets beyond the length in the header
};

// Returns std::nullopt if the message is truncated, or if it has no body or no initiator cookie.
std::optional<IsakmpEnvelope> readEnvelope(OctetView message);

struct ReadBody {
    std::optional<IsakmpBody> body;
    uint16_t error = 0;  // without a body: the NotifyType for the sender
};
// Ignores octets after the last payload, which are padding.
ReadBody readBody(uint8_t firstPayload, OctetView octets);

std::optional<DataAttributes> readAttributes(OctetView octets);  // returns std::nullopt if they are malformed

uint32_t messageLength(OctetView header);  // in octets, including the header, which must be complete
