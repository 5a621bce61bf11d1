// Reads the messages of IKE. It believes no length: what is inside must end inside, or the message is refused.
#pragma once

#include <optional>

#include "manager/vpn/ike/message/isakmpMessage.h"

struct IsakmpEnvelope {
    IsakmpHeader header;
    uint8_t firstPayload = 0;
    OctetView body;  // encrypted, if the header says so
};

// None for what is too short or longer than it says, and for messages without a body or an initiator.
std::optional<IsakmpEnvelope> readEnvelope(OctetView message);

struct ReadBody {
    std::optional<IsakmpBody> body;
    uint16_t error = 0;  // without a body: what to tell the sender
};
// What follows the last payload is padding.
ReadBody readBody(uint8_t firstPayload, OctetView octets);

std::optional<DataAttributes> readAttributes(OctetView octets);  // of a notification

uint32_t messageLength(OctetView header);  // of a message whose header is all there
