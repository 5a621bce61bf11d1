// Reads the messages of IKE. A message is refused if a payload has an unknown kind or goes beyond the message's end.
#pragma once

#include <optional>

#include "manager/vpn/ike/message/isakmpMessage.h"

struct IsakmpEnvelope {
    IsakmpHeader header;
    uint8_t firstPayload = 0;
    OctetView body;  // encrypted if the header says so. Octets beyond the length in the header are cut off
};

// None: the message is shorter than its header says, or lacks a body or the initiator's cookie.
std::optional<IsakmpEnvelope> readEnvelope(OctetView message);

struct ReadBody {
    std::optional<IsakmpBody> body;
    uint16_t error = 0;  // without a body: the NotifyType that tells the sender what is wrong
};
// Octets behind the last payload are padding, and ignored.
ReadBody readBody(uint8_t firstPayload, OctetView octets);

std::optional<DataAttributes> readAttributes(OctetView octets);  // from a notification; none: invalid

uint32_t messageLength(OctetView header);  // in octets, header included; `header` must be complete
