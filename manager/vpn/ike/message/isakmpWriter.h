// Encodes IKE messages.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

uint8_t payloadTypeOf(const Payload& payload);  // returns its IsakmpPayloadType

Octets bodyOctets(const Payloads& payloads);   // with the generic header of each payload
Octets contentOctets(const Payload& payload);  // without the generic header

// Returns the complete message. `firstPayload` is the type of the first payload in `body`. If `body` is encrypted,
// `header.encrypted` must be true.
Octets messageOctets(const IsakmpHeader& header, uint8_t firstPayload, OctetView body);
